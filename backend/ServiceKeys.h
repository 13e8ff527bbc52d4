#pragma once
#include <QString>

// What the game's client and its server must agree on, in one place for both. The values are settings: an environment
// variable of the given name replaces the built-in one. None of them may reach a log or a report.
struct ServiceKeys {
    QString HashSalt;     // CINDERVAULTS_SALT: stands around the signed values of every action
    QString APIKey;       // CINDERVAULTS_API_KEY: header "x-api-key"
    QString AdminCredit;  // CINDERVAULTS_ADMIN_CREDIT: operators only; never built in, nobody has it by default
    QString Address;      // CINDERVAULTS_SERVICE: "https://host"; empty: the game starts a server of its own

    static constexpr auto ActionPath = "/main/action";
    static constexpr auto LoggerPath = "/main/log";
    static constexpr auto UtilityPath = "/main/util";
    static constexpr auto ClockPath = "/main/gmt";
    static constexpr auto WrongPassword = "wrong password";    // why a login is refused
    static constexpr auto UnknownProduct = "unknown product";  // why a purchase is refused

    static ServiceKeys Configured();
};
