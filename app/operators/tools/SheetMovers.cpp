/*
 * Sends the rows of exported sheets and older rankings to the DUV service with the operators'
 * rights. Each mover first reads its whole input, then queues one request per row or entry with
 * Later(), at growing delays so that the service isn't flooded. The replies come back through
 * Await(), which logs each result; the sheet movers also count them against the total that
 * StartCounting() sets, so it has to run before the first request.
 */
#include "SheetMovers.h"
#include "DUVManager.h"
#include "LogService.h"
#include "NumberEx.h"
#include "S.h"

DESCRIBE(GSS2DUV_MoveOlderRanking::SampleData, FIELDS(poster, body, score))

static constexpr double RowPause = 0.1, EntryPause = 0.05;  // seconds between two requests

// Windows line ends are evened out on a copy, so fileUsing stays as it was. A line break at the
// end of the sheet yields one more, empty row.
QStringList GSS2DUV_Common::FileRows() const { return QString(fileUsing).replace("\r\n", "\n").split('\n'); }

QList<QStringList> GSS2DUV_Common::GetToStringsList(QChar splitter) const
{
    QList<QStringList> rows;
    for (const QString &row : FileRows()) rows.append(RowValues(row, splitter));
    return rows;
}

bool CountingMover::StartCounting()
{
    progress = 0;
    total = TotalNum();
    const bool hasRows = !fileUsing.trimmed().isEmpty();
    if (!hasRows) Fail("[Import] The sheet is empty!");
    return hasRows;
}

ToolWork::Replies CountingMover::Counted(const QString &subject)
{
    return Await([this, subject](bool ok) {
        // The number goes up as replies arrive, failed ones included, so it shows how many are
        // answered and not which row this was.
        const QString count = subject + QString(" %1/%2").arg(++progress).arg(total);
        ok ? LogService::ToLog("[Import] Success! @" + count) : LogService::ToWarn("[Import] Error! @" + count);
    });
}

// ---- bans

void GSS2DUV_MoveBan::_DoMove()
{
    if (!StartCounting()) return;
    int sent = 0;
    // The delays are 0, 0.1, 0.2 seconds and so on, all counted from now. The row is captured by
    // value because the loop's variable is gone by then.
    for (const QString &row : FileRows()) Later(RowPause * sent++, [this, row] { DoSendBan(row.trimmed()); });
}

void GSS2DUV_MoveBan::DoSendBan(const QString &key)
{
    const Replies replies = Counted(key);
    // A reply can arrive and still be a refusal: only the exact answer "ok" counts as success.
    DUVManager::S()->SetBanByMaster(
        key, [replies](const QString &answer) { answer == "ok" ? replies.OnEnd(answer) : replies.OnError(answer); },
        replies.OnError);
}

// ---- paid balances

void GSS2DUV_MoveEconomy::_DoMove()
{
    if (!StartCounting()) return;
    int sent = 0;
    for (QStringList row : GetToStringsList('\t')) {
        while (row.size() > 1 && row.last().trimmed().isEmpty()) row.removeLast();
        const QString poster = row.first().trimmed();
        // Empty cells at the end are gone by now, so the last cell is the amount: "u1", an empty
        // cell, "300" and another empty cell give 300. A row with a single cell has no amount and
        // gets 0.
        const int value = row.size() > 1 ? NumberEx::SafeIntParse(row.last()) : 0;
        // The counter rises only for rows that are sent, so skipped ones leave no gap. Rows with
        // text but no usable ID and amount are reported; blank rows pass silently.
        if (!poster.isEmpty() && value > 0) Later(RowPause * sent++, [=, this] { DoSendEconomy(poster, value); });
        else if (!row.join("").trimmed().isEmpty())
            Fail("[Import] Skipped! @" + row.join(' ') + ": no id, tab and amount");
    }
}

void GSS2DUV_MoveEconomy::DoSendEconomy(const QString &poster, int value)
{
    const Replies replies = Counted(poster + " = " + QString::number(value));
    const auto read = [replies](const QString &answer) {
        // An answer that opens a JSON object is taken as success, any other text as an error.
        answer.startsWith('{') ? replies.OnEnd(answer) : replies.OnError(answer);
    };
    DUVService *service = DUVManager::S();
    service->SetPay(poster + ".economy", poster, service->AdminCredit, QString(R"({"gs":%1})").arg(value), 0, read,
        replies.OnError, OperatorTestToken);
}

// ---- older rankings

QList<GSS2DUV_MoveOlderRanking::SampleData> GSS2DUV_MoveOlderRanking::UnpackedEntries(const File &file)
{
    // Two layers are unpacked: the file as a whole, and then the body of each entry in its list.
    const QString json = S::DoUnzip(file.Text.trimmed());
    LogService::ToLog(json);
    auto entries = S::FromJson<QList<SampleData>>(json);
    for (SampleData &entry : entries) entry.body = S::DoUnzip(entry.body);
    return entries;
}

void GSS2DUV_MoveOlderRanking::DoMoveOlderRankings()
{
    LogService::SetUseLog(true);
    // Counted across all files: if the first holds three entries, the second starts at 0.15
    // seconds instead of overlapping with it.
    int sent = 0;
    for (const File &file : std::as_const(Files)) {
        const QString category = QString(file.Name).remove(".txt");
        try {
            // Everything is unpacked before the first entry is queued, so a damaged file sends
            // nothing at all, and the loop goes on with the next.
            const auto entries = UnpackedEntries(file);
            if (entries.isEmpty()) Fail(file.Name + " holds no entries");
            for (const SampleData &entry : entries) Later(EntryPause * sent++, [=, this] { Send(category, entry); });
        } catch (const std::exception &failure) {
            Fail(file.Name + " can't be read: " + failure.what());
        }
    }
}

void GSS2DUV_MoveOlderRanking::Send(const QString &category, const SampleData &entry)
{
    // The ID joins category and poster: "weekly.txt" with the poster "u1" gives "weekly.u1".
    const QString id = category + '.' + entry.poster;
    const Replies replies = Await([id](bool ok) {
        ok ? LogService::ToLog("Sent finished! @" + id) : LogService::ToError("Sent failed... @" + id);
    });
    DUVManager::S()->SetScoreMaster(
        id, entry.poster, category, entry.body, entry.score, 0, replies.OnEnd, replies.OnError);
}
