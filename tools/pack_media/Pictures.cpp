/*
 * Turns each row into an order: a file name, a recipe, and a function that paints and packs the
 * picture when called.
 */
#include "Pictures.h"
#include "Canvas.h"
#include "Painting.h"

std::vector<Order> PictureOrders(const std::vector<PictureRow> &rows, const IconSet &icons)
{
    std::vector<Order> orders;
    for (const PictureRow &row : rows) {
        // Views fill their whole square and are far smaller as photographs.
        const bool isView = row.Kind == "place" || row.Kind == "scene" || row.Kind == "skyline" || row.Kind == "square";
        // The other paintings stay PNG, which unlike JPEG keeps transparency.
        const QString file = (row.IsIcon() ? "icons/" : "pictures/") + row.Key + (isView ? ".jpg" : ".png");
        // The row is copied into the function, but the icons are held by reference and must
        // outlive the orders.
        orders.push_back({file, row.Recipe(), [&icons, row, isView] {
                              return isView ? Packed(Paint(row, icons), "JPG", 90) : Packed(Paint(row, icons));
                          }});
    }
    return orders;
}
