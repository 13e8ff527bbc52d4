/*
 * Turns the words of the command line into a ProgramOptions. Parse walks them once and looks each
 * option up in a table that holds its name, whether a value follows and the function that stores
 * it. Words that fit nowhere raise std::invalid_argument. The help text is separate from the
 * table, so a new option needs an entry in both.
 */
#include "ProgramOptions.h"
#include <functional>
#include <stdexcept>

const char *const ProgramOptions::Usage =
    "Usage: cindervaults [options]\n"
    "  --headless         play without a display\n"
    "  --auto-test        the game plays by itself\n"
    "  --seed N           the same draws at every start (a whole number)\n"
    "  --data DIR         folder of all saved files\n"
    "  --scene NAME       begin with this scene; without --data on a profile that is thrown away\n"
    "  --until NAME       end with status 0 when this scene or state is reached (picture: the first one);\n"
    "                     NAME:3 when it is reached for the third time\n"
    "  --screenshot FILE  write a picture at the end\n"
    "  --tool NAME ...    run one of the tools below, without a window; status 0 when all went well\n"
    "  --yes              the tool's questions are answered with OK\n"
    "  --help             this text\n";

ProgramOptions ProgramOptions::Parse(const QStringList &arguments)
{
    ProgramOptions options;
    struct Option {
        const char *Name;
        bool HasValue;
        // These functions hold a reference to the local result, so the table must not outlive the
        // call.
        std::function<void(const QString &)> Take;
    };
    // clang-format off
    const Option known[] = {
        {"--headless", false, [&](const QString &) { options.Headless = true; }},
        {"--auto-test", false, [&](const QString &) { options.AutoTest = true; }},
        {"--help", false, [&](const QString &) { options.Help = true; }},
        {"--yes", false, [&](const QString &) { options.Yes = true; }},
        {"--tool", true, [&](const QString &value) { options.Tool = value; }},
        {"--data", true, [&](const QString &value) { options.Data = value; }},
        {"--scene", true, [&](const QString &value) { options.Scene = value; }},
        {"--until", true, [&](const QString &value) { options.Until = value; }},
        {"--screenshot", true, [&](const QString &value) { options.Screenshot = value; }},
        {"--seed", true, [&](const QString &value) {
             bool whole = false;
             options.Seed = value.toUInt(&whole);
             // Empty text, "-1", "1.5" and numbers beyond 32 bits all end here.
             if (!whole) throw std::invalid_argument("--seed takes a whole number from 0 to 4294967295");
         }},
    };
    // clang-format on
    for (int i = 0; i < arguments.size(); ++i) {
        // After --tool, bare words go to the tool: "--tool pack a --yes" gives the tool "pack",
        // its argument "a" and Yes. Before --tool, a bare word counts as an unknown option.
        if (!options.Tool.isEmpty() && !arguments[i].startsWith("--")) {
            options.ToolArguments.append(arguments[i]);
            continue;
        }
        const auto option = std::find_if(std::begin(known), std::end(known),
            [&](const Option &each) { return arguments[i] == QLatin1String(each.Name); });
        if (option == std::end(known)) throw std::invalid_argument("unknown option " + arguments[i].toStdString());
        // "--data --headless" raises instead of taking the second option as a folder. A single
        // dash passes, so "--seed -1" gets as far as the number check.
        if (option->HasValue && (i + 1 == arguments.size() || arguments[i + 1].startsWith("--")))
            throw std::invalid_argument(std::string(option->Name) + " needs a value");
        // The increment steps over the value, so that the loop doesn't read it as an option.
        option->Take(option->HasValue ? arguments[++i] : QString());
    }
    return options;
}
