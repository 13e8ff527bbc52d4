/*
 * Answers the questions of IAppSettingRepository from the remote settings. It has no state of its
 * own, so separate instances give the same answers.
 */
#pragma once
#include "IAppSettingRepository.h"

class RemoteConfigAppSettingRepository : public IAppSettingRepository {
public:
    bool IsMaintenance(const DateTime &now, int version) const override;
    bool IsPaymentMaintenance(const DateTime &now) const override;
    bool IsOpened(int version, const DateTime &now) const override;
    bool IsClosing(int version, const DateTime &now) const override;
    bool IsAdminUser(const QString &uid) const override;
    DateTime WhenCloseVersion() const override;
    int SecWaitForTitleProcess() const override;
};
