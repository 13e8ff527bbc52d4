/*
 * Ties ServiceHandlingManager to RankingService and adds no members of its own.
 */
#pragma once
#include "RankingService.h"
#include "ServiceHandlingManager.h"

class DUVRankingManager : public ServiceHandlingManager<RankingService> {};
