#pragma once
#include "ExDD2.h"

// The members of the player's syndicate in the list dialog. A row's key is the member's id, its body the name.
void OpenMemberList(const ExDD2::RowAction &OnRow, const QString &without = {});
