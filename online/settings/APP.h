/*
 * Offers AppSettingManager under a shorter name, with nothing added.
 */
#pragma once
#include "AppSettingManager.h"

class APP : public AppSettingManager {};
