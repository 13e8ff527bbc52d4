#pragma once
#include "ExDD2.h"
#include "StoredContractData.h"
#include "UserData.h"

// What the room, its grid and the merge panel do alike with the player's contracts.
namespace ContractLists {

using Contracts = Records<StoredContractData>;
enum class Starred { First, Last };

const Contracts &Owned();
QString Count();  // "12/200"

// The list dialog with all contracts, its filter and its orders; not open yet. hasButton: who gets a button or a tick.
ExDD2 *Start(Starred starred, const std::function<bool(const UserData::Contract &)> &hasButton);
void Describe(RowDataExDD2 &row, const StoredContractData &contract);

// Only a merged contract takes a new name.
void Rename(const UserData::Contract &contract, const QString &question, const std::function<void()> &OnRenamed);

Contracts Salvageable(Contracts contracts);  // those that are still owned and not protected
int SellPrice(const Contracts &contracts);
QString KeysForLog(const Contracts &contracts);
void LogLoss(const Contracts &contracts);
void Salvage(const Contracts &contracts);  // pays, saves and tells

}
