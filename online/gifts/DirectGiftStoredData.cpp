#include "DirectGiftStoredData.h"

DESCRIBE(DirectGiftStoredData, FIELDS(OpenKey, Category, Content, Memo))

std::shared_ptr<GiftData> DirectGiftStoredData::Convert()
{
    if (!converted) {
        converted = std::make_shared<GiftData>();
        converted->openkey = OpenKey;
        converted->category = Category;
        converted->content = Content;
        converted->memo = Memo;
    }
    return converted;
}
