/*
 * Copies name, picture and body of each old post into a row and gives the grid the finished list;
 * uid and timestamp are left out.
 */
#include "GridWhisperManager.h"
#include "GridWhisperRow.h"

void GridWhisperManager::SetWhisperList(const QList<ChatData> &posts)
{
    RowList<RowWhisperData> rows;
    for (const ChatData &post : posts) {
        const auto row = std::make_shared<RowWhisperData>();
        row->nm = post.byname;
        row->img = post.image;
        row->body = post.body;
        rows.append(row);
    }
    SetData(rows);
}
