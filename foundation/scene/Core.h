#pragma once
#include "BrackwellInitializer.h"

class Core : public BrackwellInitializer {};
