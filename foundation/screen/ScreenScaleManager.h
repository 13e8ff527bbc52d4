/*
 * Binds the generic ServiceHandlingManager to ScreenScaleService and adds nothing itself.
 */
#pragma once
#include "ScreenScaleService.h"
#include "ServiceHandlingManager.h"

class ScreenScaleManager : public ServiceHandlingManager<ScreenScaleService> {};
