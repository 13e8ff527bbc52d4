/*
 * Switches a row between its placeholder and its content, and hands a tap to the handler in its
 * record.
 */
#include "GridRow.h"
#include "SceneObject.h"

void GridRow::BeforeSetDataAsync()
{
    SceneObject::SetActive(GMOBefore, true);
    SceneObject::SetActive(GMOAfter, false);
}

void GridRow::AfterSetDataAsync()
{
    SceneObject::SetActive(GMOBefore, false);
    SceneObject::SetActive(GMOAfter, true);
}

void GridRow::SetInvisiblePosition()
{
    if (Object()) Object()->setPosition({9999, -9999});
}

void GridRow::OnClickEvent()
{
    TouchableBehavior::OnClickEvent();
    const std::shared_ptr<RowDataBase> row = Data();  // the answer may fill the list anew
    // The handler is copied, so it may replace OnTapEvent while it runs.
    if (const auto tapped = row ? row->OnTapEvent : nullptr) tapped(true, row.get());
}
