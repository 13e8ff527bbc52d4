#include "MemberList.h"
#include "L.h"
#include "Stranger.h"
#include "Syndicate2Service.h"

void OpenMemberList(const ExDD2::RowAction &OnRow, const QString &without)
{
    ExDD2::Records rows;
    for (const auto &member : Syndicate2Service::I().CurrentSyndicateMembers()) {
        if (member.poster == without) continue;
        const auto row = std::make_shared<RowDataExDD2>();
        row->DispBody = Stranger::Name(member.dispname);
        row->DispImage = Stranger::Avatar(member.image);
        row->OpenKey = member.poster;
        row->FilterText = member.poster + ';' + row->DispBody;
        rows.append(row);
    }
    ExDD2::Start()->SetList(rows)->SetTitle(L::S("WD-Btn-SyndicateMemberList"))->SetOnClickRecord(OnRow)->Open();
}
