/*
 * Gives ServerTimeManager a second, shorter name and adds nothing to it.
 */
#pragma once
#include "ServerTimeManager.h"

class ST : public ServerTimeManager {};
