/*
 * Ties ServiceHandlingManager to PlatformService and adds no members of its own.
 */
#pragma once
#include "PlatformService.h"
#include "ServiceHandlingManager.h"

class PlatformManager : public ServiceHandlingManager<PlatformService> {};
