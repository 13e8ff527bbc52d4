#include "Zip.h"
#include <algorithm>
#include <libdeflate.h>
#include <memory>

// As small as zlib at its best, in a sixth of the time. The levels above take five times as long for 4 % less.
static constexpr int Level = 6;

QByteArray Zip::Pack(const QByteArray &bytes)
{
    static thread_local const std::unique_ptr<libdeflate_compressor, void (*)(libdeflate_compressor *)> compressor(
        libdeflate_alloc_compressor(Level), libdeflate_free_compressor);
    QByteArray packed(
        qsizetype(libdeflate_zlib_compress_bound(compressor.get(), size_t(bytes.size()))), Qt::Uninitialized);
    packed.resize(qsizetype(libdeflate_zlib_compress(
        compressor.get(), bytes.constData(), size_t(bytes.size()), packed.data(), size_t(packed.size()))));
    return packed;
}

QByteArray Zip::Unpack(const QByteArray &packed, qsizetype mostBytes)
{
    static thread_local const std::unique_ptr<libdeflate_decompressor, void (*)(libdeflate_decompressor *)>
        decompressor(libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    QByteArray bytes;
    for (qsizetype room = std::max<qsizetype>(packed.size() * 8, 1024);; room *= 4) {
        bytes.resize(std::min(room, mostBytes));
        size_t size = 0;
        const auto result = libdeflate_zlib_decompress(
            decompressor.get(), packed.constData(), size_t(packed.size()), bytes.data(), size_t(bytes.size()), &size);
        if (result == LIBDEFLATE_SUCCESS) {
            bytes.resize(qsizetype(size));
            return bytes;
        }
        if (result != LIBDEFLATE_INSUFFICIENT_SPACE) throw ZipError("not a zlib stream");
        if (room >= mostBytes) throw ZipError("unpacks to more than " + std::to_string(mostBytes) + " bytes");
    }
}
