#pragma once
#include <QImage>
#include <QQuickItem>

// An icon or a painting, tinted by its colour (white: as it is). Blank until it is given one.
class Picture : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString icon READ Name WRITE SetIcon NOTIFY pictureChanged)
    Q_PROPERTY(QString texture READ Name WRITE SetTexture NOTIFY pictureChanged)
    Q_PROPERTY(bool blank READ IsBlank NOTIFY pictureChanged)
    Q_PROPERTY(QColor color READ Color WRITE SetColor NOTIFY colorChanged)
    Q_PROPERTY(Fill fill READ GetFill WRITE SetFill NOTIFY pictureChanged)
    Q_PROPERTY(double border READ Border WRITE SetBorder NOTIFY pictureChanged)

public:
    enum Fill { Fit, Crop, Stretch, Tile };  // whole inside; whole area covered; distorted; side by side
    Q_ENUM(Fill)

    explicit Picture(QQuickItem *parent = nullptr);

    QString Name() const { return name; }  // of what it shows; empty when blank
    bool IsBlank() const { return image.isNull(); }
    void SetPicture(const QString &name, const QImage &image);
    void SetBlank() { SetPicture({}, {}); }
    void SetIcon(const QString &key);  // at once, from the content; unknown: blank, with a warning
    void SetTexture(const QString &key);

    // From the content; null when unknown. The recent ones are kept.
    static QImage LoadIcon(const QString &key);
    static QImage LoadTexture(const QString &key);

    QColor Color() const { return color; }
    void SetColor(const QColor &value);
    Fill GetFill() const { return fill; }
    void SetFill(Fill value);
    double Border() const { return border; }  // above 0: a frame whose edges of this width keep their size
    void SetBorder(double value);

    void Sharpen();  // draws it anew when the window has changed its size since

    int LoadNumber = 0;  // of the newest request for this widget, kept by who loads for it

signals:
    void pictureChanged();
    void colorChanged();

protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

private:
    void Show(const QString &key, const QImage &found);
    double PixelsPerUnit() const;
    QString name;
    QImage image;
    QColor color = Qt::white;
    Fill fill = Fit;
    double border = 0;
    double drawnScale = 0;  // pixels a canvas unit
};
