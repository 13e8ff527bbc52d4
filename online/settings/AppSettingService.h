/*
 * Passes each question about maintenance, versions and operators on to the repository it owns. No
 * answer is kept, so a change in the repository shows at the next question.
 */
#pragma once
#include "IAppSettingRepository.h"
#include <memory>

// What the application asks about its settings; the repository knows where they come from.
class AppSettingService {
public:
    AppSettingService();
    // Takes over the repository, which must not be null: the questions go straight through the
    // pointer.
    explicit AppSettingService(std::unique_ptr<IAppSettingRepository> repository) : _repo(std::move(repository)) {}

    bool IsMaintenance(const DateTime &now, int version) const { return _repo->IsMaintenance(now, version); }
    bool IsPaymentMaintenance(const DateTime &now) const { return _repo->IsPaymentMaintenance(now); }
    // The version comes first here and in IsClosing, but second in IsMaintenance.
    bool IsOpened(int version, const DateTime &now) const { return _repo->IsOpened(version, now); }
    bool IsClosing(int version, const DateTime &now) const { return _repo->IsClosing(version, now); }
    bool IsAdminUser(const QString &uid) const { return _repo->IsAdminUser(uid); }
    DateTime WhenCloseVersion() const { return _repo->WhenCloseVersion(); }
    int SecWaitForTitleProcess() const { return _repo->SecWaitForTitleProcess(); }

private:
    std::unique_ptr<IAppSettingRepository> _repo;
};
