/*
 * Passes formatting to TextFormat, and appends a list's texts with nothing between them.
 */
#include "StringService.h"
#include "TextFormat.h"

QString StringService::ToFormat(const QString &value, const QStringList &prms) { return TextFormat::Fill(value, prms); }
QString StringService::Concat(const QString &value, const QStringList &prms) { return value + prms.join(""); }
