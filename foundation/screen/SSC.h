/*
 * Gives ScreenScaleManager a shorter name and adds no members.
 */
#pragma once
#include "ScreenScaleManager.h"

class SSC : public ScreenScaleManager {};
