#include "ServiceKeys.h"

ServiceKeys ServiceKeys::Configured()
{
    return {qEnvironmentVariable("CINDERVAULTS_SALT", "kP7wXr2mTqZ9sLbV4nYc8dHfJ3gUe6Ra"),
        qEnvironmentVariable("CINDERVAULTS_API_KEY", "Wd5tNx8QvB2jKmS7yCf4LzRp9hGa3UeT"),
        qEnvironmentVariable("CINDERVAULTS_ADMIN_CREDIT"), qEnvironmentVariable("CINDERVAULTS_SERVICE")};
}
