#include "ServiceKeys.h"

ServiceKeys ServiceKeys::Configured()
{
    return {qEnvironmentVariable("MOURNWELL_SALT", "kP7wXr2mTqZ9sLbV4nYc8dHfJ3gUe6Ra"),
        qEnvironmentVariable("MOURNWELL_API_KEY", "Wd5tNx8QvB2jKmS7yCf4LzRp9hGa3UeT"),
        qEnvironmentVariable("MOURNWELL_ADMIN_CREDIT"), qEnvironmentVariable("MOURNWELL_SERVICE")};
}
