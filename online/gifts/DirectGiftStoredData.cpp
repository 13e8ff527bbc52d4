/*
 * Names the stored fields for JSON and builds the GiftData at the first Convert; later changes to
 * the fields don't reach it.
 */
#include "DirectGiftStoredData.h"

DESCRIBE(DirectGiftStoredData, FIELDS(OpenKey, Category, Content, Memo))

std::shared_ptr<GiftData> DirectGiftStoredData::Convert()
{
    if (!_convert) {
        _convert = std::make_shared<GiftData>();
        _convert->openkey = OpenKey;
        _convert->category = Category;
        _convert->content = Content;
        _convert->memo = Memo;
    }
    return _convert;
}
