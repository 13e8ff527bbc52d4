#include "SampleContracts.h"
#include "ContractLists.h"
#include "Masters.h"

void SampleContracts::OnWake()
{
    if (!ContractLists::Owned().isEmpty()) return;
    for (const ExMasterData *food : Masters::GetAll("food")) UserData::GainNewContract(food);
    UserData::GainDarkStudy(50);
}
