#pragma once
#include "SafeActionManager.h"

class SA : public SafeActionManager {};
