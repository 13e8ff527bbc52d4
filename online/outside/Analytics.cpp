/*
 * Writes each event as one JSON object on a line of its own, with time, name and parameters.
 * Transaction is such an event with fixed parameters.
 */
#include "Analytics.h"
#include "Json.h"
#include "Machine.h"
#include "ServerTimeManager.h"
#include <QFile>

void Analytics::CustomEvent(const QString &key, const OrderedMap<QString> &parameters)
{
    JsonWriter line;
    line.BeginObject();
    line.Key("at");
    line.Value(ServerTimeManager::Now2().Current());
    line.Key("event");
    line.Value(key);
    line.Key("parameters");
    Json::WriteTo(line, parameters);
    line.EndObject();

    QFile file(Machine::I().Data.filePath("analytics.jsonl"));
    // Without Append the file is emptied on opening, so the first event after it passes 1 MiB
    // starts it afresh.
    const auto mode = file.size() > MostBytes ? QIODevice::WriteOnly : QIODevice::WriteOnly | QIODevice::Append;
    // If the file can't be opened, the event is dropped silently.
    if (file.open(mode)) file.write(line.Text + '\n');
}

void Analytics::Transaction(const QString &productId, double amount, const QString &currency)
{
    CustomEvent("Transaction", {{"product", productId}, {"amount", QString::number(amount)}, {"currency", currency}});
}
