/*
 * Builds the service on the remote settings when no repository is given.
 */
#include "AppSettingService.h"
#include "RemoteConfigAppSettingRepository.h"

AppSettingService::AppSettingService() : _repo(std::make_unique<RemoteConfigAppSettingRepository>()) {}
