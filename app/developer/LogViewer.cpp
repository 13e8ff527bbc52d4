/*
 * Hooks into Qt's message handler, keeps the newest lines and shows them in a label.
 */
#include "LogViewer.h"
#include <QMutex>

namespace {

constexpr int MostLines = 14;
QMutex mutex;  // pictures are read beside the game, and may warn
QStringList lines;
int written = 0;
QtMessageHandler usual = nullptr;

void Keep(QtMsgType type, const QMessageLogContext &context, const QString &text)
{
    {
        const QMutexLocker lock(&mutex);
        lines.append(text.left(200));
        if (lines.size() > MostLines) lines.removeFirst();
        ++written;
    }
    // Called after the lock is released: a message logged by the usual handler would otherwise
    // wait for this mutex forever.
    if (usual) usual(type, context, text);
}

}

void LogViewer::OnWake()
{
    if (!usual) usual = qInstallMessageHandler(Keep);
}

void LogViewer::OnUpdate()
{
    const QMutexLocker lock(&mutex);
    // Compares the running count, since the number of lines stops changing at 14.
    if (std::exchange(shown, written) != written) LblBody->SetText(lines.join('\n'));
}
