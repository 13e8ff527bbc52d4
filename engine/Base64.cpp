#include "Base64.h"
#include <algorithm>
#include <openssl/evp.h>

QByteArray Base64::Decode(const QByteArray &text)
{
    if (text.size() % 4) return {};
    QByteArray bytes(text.size() / 4 * 3, Qt::Uninitialized);
    const int size = EVP_DecodeBlock(
        reinterpret_cast<uchar *>(bytes.data()), reinterpret_cast<const uchar *>(text.constData()), int(text.size()));
    const int padding = text.endsWith("==") ? 2 : text.endsWith('=');
    bytes.resize(std::max(size - padding, 0));
    return bytes;
}
