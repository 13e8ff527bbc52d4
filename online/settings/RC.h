/*
 * Offers RemoteConfigManager under a shorter name, with nothing added.
 */
#pragma once
#include "RemoteConfigManager.h"

class RC : public RemoteConfigManager {};
