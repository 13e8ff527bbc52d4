/*
 * Derives a type of its own from PlatformManager, adding no members.
 */
#pragma once
#include "PlatformManager.h"

class PLT : public PlatformManager {};
