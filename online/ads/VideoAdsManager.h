/*
 * Binds ServiceHandlingManager to the video service and adds nothing of its own.
 */
#pragma once
#include "ServiceHandlingManager.h"
#include "VideoAdsService.h"

class VideoAdsManager : public ServiceHandlingManager<VideoAdsService> {};
