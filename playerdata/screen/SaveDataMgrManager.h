#pragma once
#include "SaveDataMgrService.h"
#include "ServiceHandlingManager.h"

class SaveDataMgrManager : public ServiceHandlingManager<SaveDataMgrService> {};
