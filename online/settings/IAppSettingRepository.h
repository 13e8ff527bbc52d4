#pragma once
#include "DateTime.h"

// Which versions may be played, when, and by whom. now is Japan time, a version a x 10000 + b x 100 + c.
class IAppSettingRepository {
public:
    virtual ~IAppSettingRepository() = default;
    virtual bool IsMaintenance(const DateTime &now, int version) const = 0;
    virtual bool IsPaymentMaintenance(const DateTime &now) const = 0;
    virtual bool IsOpened(int version, const DateTime &now) const = 0;
    virtual bool IsClosing(int version, const DateTime &now) const = 0;  // still open, but not for long
    virtual bool IsAdminUser(const QString &uid) const = 0;
    virtual DateTime WhenCloseVersion() const = 0;
    virtual int SecWaitForTitleProcess() const = 0;
};
