#pragma once
#include <QByteArray>
#include <stdexcept>

struct CipherError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Keeps a text from being read or changed outside the game: AES-256 with a check value (GCM), as Base64.
// The same text looks different each time.
class TextCipher {
public:
    static QByteArray Key;  // 32 characters, one for the whole game
    static QByteArray Encrypt(const QByteArray &text, const QByteArray &key = Key);
    static QByteArray Decrypt(const QByteArray &encrypted);  // raises CipherError for everything not made with Key
};
