#include "store/offers/big_offer_card.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float MARGIN = 20, PICTURE = 170, SPACE = 12, BUTTON = 84;

Engine::Colour ColourOf(BackgroundFrameColor frame) {
  static constexpr uint32_t COLOURS[] = {0x4A6076, 0x2B5FA8, 0x9A7A1E, 0xA83A3A,
                                         0x2E8B57, 0x8A5A12, 0x50505A, 0x7A3A9A};
  const auto place = size_t(frame);
  return Engine::Hex(COLOURS[place < std::size(COLOURS) ? place : 0]);
}

}  // namespace

void BigOfferPicture::Describe(Engine::Fields& fields) {
  fields("_picture", _picture, Engine::OnSameObject{});
}

void BigOfferPicture::Show(const BigOfferImageObject& image) {
  if (image.ImageSource == BigOfferImageObject::Source::CDN && !image.ImageCdn.empty())
    return _picture->LoadFromCdn(image.ImageCdn);
  if (const auto asset = image.ImageBundle.GetNoWarning()) _picture->LoadImageFromBundle(*asset);
}

void BigOfferCard::Describe(Engine::Fields& fields) {
  StoreItemUiController::Describe(fields);
  fields("_background", _background);
  fields("_description", _description);
  fields("_leftText", _leftText);
  fields("_pictures", _pictures);
}

void BigOfferCard::ArrangeTemplate() {
  StoreItemUiController::ArrangeTemplate();
  const auto size = Owner().Get<Engine::LayoutElement>();
  size->PreferredWidth = WIDTH, size->PreferredHeight = HEIGHT;
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  PlacePart(*_background, {0, 0, WIDTH, HEIGHT});
  _background->Owner().SetSiblingIndex(0);
  PlacePart(*_name, {MARGIN, HEIGHT - 66, WIDTH - 240, 52});
  PlacePart(*_sticker, {WIDTH - 200, HEIGHT - 66, 180, 52});
  PlacePart(*_description, {MARGIN, HEIGHT - 112, WIDTH - 2 * MARGIN, 44});
  PlacePart(*_icon, {(WIDTH - PICTURE) / 2, 136, PICTURE, PICTURE});
  PlacePart(*_amount, {(WIDTH + PICTURE) / 2 + MARGIN, 196, 260, 50});
  PlacePart(*_formerText, {WIDTH - 320, 100, 300, 34});
  PlacePart(*_leftText, {MARGIN, 66, 400, 38});
  PlacePart(*_timerText, {MARGIN, 24, 260, 38});
  PlacePart(*_buyButton, {WIDTH - 320, 16, 300, BUTTON});
  PutPart(*_pictures, {0, 6}, {WIDTH - 2 * MARGIN, PICTURE});
  auto& row = _pictures->Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = SPACE;
  row.ChildAlignment = Engine::TextAlignment::Centre;
  StyleLabel(*_name, 40, Engine::TextAlignment::Left);
  StyleLabel(*_description, 28, Engine::TextAlignment::Left);
  StyleLabel(*_leftText, 28, Engine::TextAlignment::Left);
  StyleLabel(*_timerText->Text, 26, Engine::TextAlignment::Left);
}

void BigOfferCard::Refresh() {
  StoreItemUiController::Refresh();
  const SpecialOfferObject& offer = *_item->SpecialOffer->Offer;
  _description->SetText(offer.InfoLoc.empty() ? "" : Localize(offer.InfoLoc));
  const auto left = _item->PurchasesLeft();
  _leftText->SetText(left ? Localize("IDS_OFFER_LEFT", {*left}) : "");
  ShowPictures(offer.ImageCdnPath.empty() ? offer.BigOfferLayout : nullptr);
  if (!offer.ImageCdnPath.empty()) _icon->LoadFromCdn(offer.ImageCdnPath);
}

void BigOfferCard::ShowPictures(const Ptr<BigOfferLayoutObject>& layout) {
  const auto pictures = layout ? layout->Pictures() : std::vector<Ptr<BigOfferImageObject>>();
  MakeSurface(*_ground, ColourOf(layout ? layout->BackgroundFrameColor : BackgroundFrameColor::Common));
  _icon->Owner().SetActive(pictures.empty());
  _amount->Owner().SetActive(pictures.empty());
  _background->Owner().SetActive(layout && layout->BackgroundImage);
  if (layout && layout->BackgroundImage && !layout->BackgroundImage->ImageCdn.empty())
    _background->LoadFromCdn(layout->BackgroundImage->ImageCdn);
  const float room = (WIDTH - 2 * MARGIN + SPACE) / float(std::max<size_t>(pictures.size(), 1)) - SPACE;
  const float side = std::min(room, PICTURE);
  _shown.Show(pictures, [side](BigOfferPicture& picture, const Ptr<BigOfferImageObject>& image) {
    Engine::RectOf(picture).SetSize({side, side});
    picture.Show(*image);
  });
}

}  // namespace Zal
