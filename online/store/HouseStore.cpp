/*
 * Carries a purchase from the product's key to its answer. Buy looks up the product and fills a
 * sheet with its name, price and callbacks; Pay and Cancel both end in Close, which queues the
 * answer and removes the sheet.
 */
#include "HouseStore.h"
#include "AsyncManager.h"
#include "L.h"
#include "MasterQuery.h"
#include "PointerArea.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Template.h"
#include <QMetaEnum>
#include <QUuid>

bool HouseStore::Knows(const QString &storeKey) { return MasterQuery::GetIAPRecordByStoreKey(storeKey); }
QString HouseStore::NameOf(Reason reason) { return QMetaEnum::fromType<Reason>().valueToKey(reason); }

void HouseStore::Buy(const QString &storeKey, const OnPaid &paid, const OnFailed &failed)
{
    const ExMasterData *product = MasterQuery::GetIAPRecordByStoreKey(storeKey);
    // Queued and not called directly, so that the caller is never answered before Buy has
    // returned.
    if (!product) return AsyncManager::AddAction([failed] { failed(ProductUnavailable); });
    auto *sheet =
        SceneObject::Get<HouseStore>(Template::Create(Template::ByName("StoreSheet"), Scenes::I().RootLayer()));
    PointerArea::LetRead(sheet->Object());
    sheet->storeKey = storeKey;
    sheet->paid = paid;
    sheet->failed = failed;
    sheet->LblProduct->SetText(product->DispName());
    sheet->LblPrice->SetText(L::S("LB-Store-Price", product->CurrentPrice()));
}

void HouseStore::Pay()
{
    // The exchange also clears NextFailure, so it spoils a single payment and the one after it
    // succeeds.
    if (const auto failure = std::exchange(NextFailure, {})) return Fail(*failure);
    // Not from the game's generator: with a seed that repeats, and the service credits an id only once.
    const QString id = "house_" + QUuid::createUuid().toString(QUuid::Id128);
    const Product product{id, "house:" + storeKey + ':' + id, storeKey};
    // The callback is copied into the answer, because the sheet that holds it is destroyed before
    // the answer runs.
    Close([paid = paid, product] { paid(product); });
}

void HouseStore::Fail(Reason reason)
{
    Close([failed = failed, reason] { failed(reason); });
}

void HouseStore::Close(const std::function<void()> &answer)
{
    // A second tap, or Cancel after Pay, ends here, so a purchase can't be both paid and
    // cancelled.
    if (std::exchange(answered, true)) return;
    AsyncManager::RunAnswer(answer);
    SceneObject::Destroy(Object());
}
