#pragma once
#include "StoredData.h"

struct StoredUserData2;

// One copy of the player's save: its text, and the record once somebody asks for it. Choosing among copies and listing
// them reads three members of each, which takes a fifth of the time and memory.
class SaveCopy {
public:
    using Profile = std::shared_ptr<StoredUserData2>;

    SaveCopy() = default;                       // none
    explicit SaveCopy(const QByteArray &json);  // raises JsonError for what is no record
    explicit SaveCopy(Profile data) : data(std::move(data)) {}
    static SaveCopy Likely(const QByteArray &json);         // read whole at once, since it will most likely be played
    static SaveCopy FromElsewhere(const QByteArray &json);  // also raises for more than a game can hold

    explicit operator bool() const { return head || data; }
    const StoredUserData2 &Head() const
    {
        return data ? *data : *head;
    }                             // tells whose it is, when it was saved, how long played
    const Profile &Data() const;  // the same at every call on this object; not among its copies
    Profile Fresh() const;        // another record with the same content
    QByteArray Text() const;

private:
    QByteArray text;
    Profile head;
    std::shared_ptr<Profile> ready;  // the first one that Fresh gives
    mutable Profile data;
};
