/*
 * Encrypts a text with AES-256-GCM into Base64 and back. The packed bytes hold a random nonce, the
 * encrypted text and the check value, so Decrypt needs only the key besides. Both ways run as one
 * chain of OpenSSL calls that stops at the first failure and raises CipherError.
 */
#include "TextCipher.h"
#include "Base64.h"
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>

QByteArray TextCipher::Key = "b7Wq0ZtXn4RmE2yLc9HdK6uVf1JsPg8A";

static constexpr int NonceSize = 12, CheckSize = 16;
static uchar *Bytes(QByteArray &text, qsizetype from = 0) { return reinterpret_cast<uchar *>(text.data()) + from; }
static const uchar *Bytes(const QByteArray &text) { return reinterpret_cast<const uchar *>(text.constData()); }

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// The key must hold 32 bytes, since the cipher reads that many through the bare pointer.
QByteArray TextCipher::Encrypt(const QByteArray &text, const QByteArray &key)
{
    // nonce, encrypted text, check value
    QByteArray packed(NonceSize + text.size() + CheckSize, Qt::Uninitialized);
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0;
    // The order matters: the check value exists only after the final step. A text of 5 bytes packs
    // to 12 + 5 + 16 = 33 and leaves as 44 Base64 characters.
    const bool done =
        RAND_bytes(Bytes(packed), NonceSize) == 1
        && EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(packed)) == 1
        && EVP_EncryptUpdate(context.get(), Bytes(packed, NonceSize), &size, Bytes(text), int(text.size())) == 1
        && EVP_EncryptFinal_ex(context.get(), Bytes(packed, NonceSize + size), &size) == 1
        && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, CheckSize, Bytes(packed, packed.size() - CheckSize))
               == 1;
    if (!done) throw CipherError("the text can't be encrypted");
    return packed.toBase64();
}

QByteArray TextCipher::Decrypt(const QByteArray &encrypted)
{
    QByteArray packed = Base64::Decode(encrypted);
    const qsizetype textSize = packed.size() - NonceSize - CheckSize;
    // 28 bytes are an empty text; less can't hold nonce and check value.
    if (textSize < 0) throw CipherError("this is no encrypted text");

    QByteArray text(textSize, Qt::Uninitialized);
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0;
    // The check value is set before the final step, which compares it. The text already written by
    // then is dropped when that fails.
    const bool done =
        EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(std::as_const(Key)), Bytes(packed)) == 1
        && EVP_DecryptUpdate(context.get(), Bytes(text), &size, Bytes(packed, NonceSize), int(textSize)) == 1
        && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, CheckSize, Bytes(packed, packed.size() - CheckSize))
               == 1
        && EVP_DecryptFinal_ex(context.get(), Bytes(text, size), &size) == 1;
    if (!done) throw CipherError("the encrypted text was changed or made with another key");
    return text;
}
