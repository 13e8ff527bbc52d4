#pragma once
#include "ErrorService.h"
#include "ServiceHandlingManager.h"

class ErrorManager : public ServiceHandlingManager<ErrorService> {};
