/*
 * Derives a type of its own from DUVRankingManager, adding no members.
 */
#pragma once
#include "DUVRankingManager.h"

class RK : public DUVRankingManager {};
