#pragma once
#include "PPFlgHelper.h"

class PP : public PPFlgHelper {};
