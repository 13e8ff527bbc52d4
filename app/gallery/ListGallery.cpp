/*
 * Builds sample rows from an index and shows them in a panel, a sortable list, a dropdown or a
 * document dialog. Job, Pictures and Icons supply the text keys and picture names; SomeChoices and
 * SomeRecords make rows of them whose fields vary by remainders of the index, so a given row is
 * furnished alike each time. What the player picks comes back through callbacks to Answer, which
 * writes it to LblAnswer.
 */
#include "ListGallery.h"
#include "AssetBundleManager.h"
#include "ContentStore.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "L.h"
#include "PrefabDialogManager.h"
#include "RowExDD2.h"
#include "S.h"
#include "TextureManager.h"

void ListGallery::OnWake()
{
    if (AssetBundleManager *bundles = AssetBundleManager::Instance()) bundles->Init2({});
}

// Jobs in turn: names and descriptions as long as the game's own ones.
static QString Job(int index) { return QString("JB%1").arg(index % 20 + 1, 6, 10, QChar('0')); }
static QStringList Pictures()
{
    // The anchor keeps names that begin with job_ or enemy_, and leaves out those that merely
    // contain these words.
    return ContentStore::Keys(ContentStore::Picture).filter(QRegularExpression("^(job|enemy)_"));
}
static QStringList Icons() { return ContentStore::Keys(ContentStore::Icon); }

static RowList<RowDataExDropdown> SomeChoices(int rows)
{
    const QStringList icons = Icons();
    RowList<RowDataExDropdown> choices;
    for (int i = 0; i < rows; ++i) {
        auto row = std::make_shared<RowDataExDropdown>();
        // The key counts from 0 and the shown number from 1, so the row that reads "3." has the
        // key 2.
        row->InnerKey = QString::number(i);
        row->Body = QString("%1. %2").arg(i + 1).arg(L::S("MasterName-" + Job(i)));
        // Goes through the icons in steps of 7 and wraps around: with 10 icons the rows take 0, 7,
        // 4, 1. There must be at least one icon, as a remainder by zero is undefined.
        row->IconName = icons[i * 7 % icons.size()];
        choices.append(row);
    }
    return choices;
}

void ListGallery::Fill(int rows)
{
    const auto list = SomeChoices(rows);
    // Set here and not in SomeChoices, whose rows also serve the dropdowns. The cast holds because
    // SomeChoices makes each of these rows as a RowDataExDropdown.
    for (const auto &row : list)
        row->OnTapEvent = [this](bool, RowDataBase *row) { Answer(static_cast<RowDataExDropdown *>(row)->Body); };
    if (Panel) Panel->SetData(list);
}

// ---- the sortable list dialog

static ExDD2::Records SomeRecords(int rows)
{
    const QStringList pictures = Pictures(), icons = Icons();
    ExDD2::Records records;
    for (int i = 0; i < rows; ++i) {
        auto row = std::make_shared<RowDataExDD2>();
        row->idx = i;
        row->OpenKey = QString::number(i);
        row->DispName = L::S("MasterName-" + Job(i));
        row->DispBody = L::S("MasterDesc-" + Job(i));
        row->FilterText = S::ForSortBody(row->DispName + row->DispBody);
        // Rows 1, 4 and 7 get an icon and the others a picture, so both layouts stand side by
        // side.
        if (i % 3 != 1) row->DispImage = pictures[i * 5 % pictures.size()];
        else row->DispIconImage1 = icons[i * 11 % icons.size()];
        // Colours rows 3, 10 and 17, while the next line takes the button from rows 4, 9 and 14.
        if (i % 7 == 3) row->BGColor = "#FA4";
        row->UseBtn = i % 5 != 4;
        row->SortKeys.Set("Name", S::ForSortBody(row->DispName));
        records.append(row);
    }
    return records;
}

void ListGallery::SortableList(int rows)
{
    ExDD2 *list = ExDD2::Start();
    if (!list) return;
    // The first order subtracts indexes, so row 2 against row 5 gives -3 and comes first; the
    // second compares the Name keys prepared in SomeRecords. Open ends the chain, when the list
    // has its rows, orders and handlers.
    list->SetList(SomeRecords(rows))
        ->SetUseFilter(true)
        ->SetSort(L::S("WD-Protected"), [](const auto &a, const auto &b) { return a.idx - b.idx; })
        ->SetSort(L::S("TEXT_NAME"),
            [](const auto &a, const auto &b) { return a.SortKeys.Get("Name").compare(b.SortKeys.Get("Name")); })
        ->SetSortHistory("Gallery")
        ->SetOnClickBtn(false,
            [this](RowExDD2 *row) {
                // Read before Close, while the row and its data are surely still there.
                Answer(row->ThisData->DispName);
                ExDD2::Close();
            })
        ->Open();
}

void ListGallery::TickList()
{
    ExDD2 *list = ExDD2::Start();
    if (!list) return;
    // An empty handler: ticks and stars have no effect here beyond what the list does with them
    // itself.
    const auto refresh = [](RowExDD2 *) {};
    list->SetList(SomeRecords(12))
        ->SetOnTglCheck(refresh)
        ->SetOnTglStar(refresh)
        ->SetOnClickBtn(true, [this](RowExDD2 *row) { Answer(row->ThisData->DispBody); })
        ->SetFooterFunc([] { return L::S("TEXT_ALERT_SAVE"); })
        ->SetBalk(L::S("WORD_OK"),
            [this] {
                // The ticked rows are counted before the list is closed.
                Answer(QString::number(ExDD2::SelectedList().size()));
                ExDD2::Close();
            })
        ->Open();
}

// ---- choices

void ListGallery::Choices(int rows)
{
    ExDropdownManager::OpenDialog(
        SomeChoices(rows), [this](bool chosen, const QString &key) { Answer(chosen ? key : "cancelled"); }, true);
    ExDropdownManager::SetNum(rows, 100);
}

void ListGallery::LongChoices()
{
    auto rows = SomeChoices(8);
    const QStringList pictures = Pictures();
    // Mixes the extras over eight rows: help on the odd ones, a button on 0, 3 and 6, a picture on
    // 2 and 6. Those pictures are numbers 6 and 18, taken without wrapping, so Pictures must give
    // at least 19.
    for (int i = 0; i < rows.size(); ++i) {
        rows[i]->Body = L::S("MasterDesc-" + Job(i));
        rows[i]->FilterText = rows[i]->Body;
        rows[i]->HelpBody = i % 2 ? rows[i]->Body : "";
        rows[i]->BtnBody = i % 3 == 0 ? L::S("WORD_SELECT") : "";
        if (i % 4 == 2) rows[i]->ImageName = pictures[i * 3];
    }
    ExDropdownManager::OpenDialog(
        rows, [this](bool chosen, const QString &key) { Answer(chosen ? key : "cancelled"); }, true);
    ExDropdownManager::SetNum(L::S("TEXT_CONFIRM_MOVE_INTO_JAIL"));
}

// ---- documents, pictures

void ListGallery::Document(const QString &name)
{
    PrefabDialogManager::OpenCommonPrefabs(name, [this] { Answer("read"); });
}

void ListGallery::EveryRow()
{
    // Each line makes a row: a letter for its kind, then fields parted by semicolons. An empty
    // field keeps its semicolon so that the later ones stay in place: in "R;season01;;220" the 220
    // is the fourth.
    PrefabDialogManager::OpenRawBodyPrefabs(
        "H;MasterName-JB000001\nR;season01;;220\nI;MasterName-JB000002;ui_star;#FD6\nT;MasterDesc-JB000001;-1;80\n"
        "X;Left__as it is;-1;48\nX;Middle;0;24\nX;Right;1;24\nB;WORD_OK;Dialog;A note__on two lines\n"
        "B;WORD_CLOSE;Prefab;document.help_town\nB;WORD_YES;URL;https://"
        "cindervaults.invalid\nR;no_such_picture;;40\nQ;Unknown;0;24",
        [this] { Answer("read"); });
}

void ListGallery::NextPicture()
{
    const QStringList pictures = Pictures();
    // Raised before use, so with 10 pictures the places run 3, 6, 9, 2. As 13 is prime, each
    // picture has its turn before one repeats, unless the count is a multiple of 13.
    TextureManager::SetImage(ImgLate, pictures[++picture * 13 % pictures.size()]);
}
