/*
 * Gives access to the shared BWRemoteConfigService through S().
 */
#pragma once
#include "BWRemoteConfigService.h"
#include "ServiceHandlingManager.h"

class RemoteConfigManager : public ServiceHandlingManager<BWRemoteConfigService> {};
