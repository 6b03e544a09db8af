#include "store/offers/big_offer_card.h"

#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/cdn_texture_pool.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float MARGIN = 28, PICTURE = BigOfferPictures::HEIGHT;

Engine::Colour ColourOf(BackgroundFrameColor frame) {
  static constexpr uint32_t COLOURS[] = {0x4A6076, 0x2B5FA8, 0x9A7A1E, 0xA83A3A,
                                         0x2E8B57, 0x8A5A12, 0x50505A, 0x7A3A9A};
  const auto place = size_t(frame);
  return Engine::Hex(COLOURS[place < std::size(COLOURS) ? place : 0]);
}

}  // namespace

void BigOfferCard::Describe(Engine::Fields& fields) {
  StoreItemUiController::Describe(fields);
  fields("_background", _background);
  fields("_light", _light);
  fields("_description", _description);
  fields("_leftText", _leftText);
  fields("_pictures", _pictures);
}

void BigOfferCard::ArrangeTemplate() {
  StoreItemUiController::ArrangeTemplate();
  const auto size = Owner().Get<Engine::LayoutElement>();
  size->Prefer({WIDTH, HEIGHT});
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  Owner().Add<Engine::Mask>();
  _background->Owner().SetSiblingIndex(0);
  _light->Owner().SetSiblingIndex(1);
  _light->Colour = Engine::Hex(0xFFD873, 0.7f);
  StyleLabel(*_name, 56, Engine::TextAlignment::Left);
  StyleLabel(*_description, 30, Engine::TextAlignment::Left);
  StyleLabel(*_leftText, 30, Engine::TextAlignment::Left);
  StyleLabel(*_timerText->Text, 28, Engine::TextAlignment::Left);
  StyleLabel(*_sticker, 46, Engine::TextAlignment::Centre);
}

void BigOfferCard::Arrange() {
  constexpr float BURST = 190, BUTTON = 340, MIDDLE = 284;
  PlacePart(*_background, {0, 0, WIDTH, HEIGHT});
  PutPart(_light->Owner(), {0, MIDDLE - HEIGHT / 2}, {1240, 1240});
  PlacePart(*_name, {MARGIN, HEIGHT - 84, WIDTH - BURST - MARGIN, 66});
  PlacePart(*_description, {MARGIN, HEIGHT - 126, WIDTH - BURST - MARGIN, 42});
  PlacePart(*_burst, {WIDTH - BURST + 6, HEIGHT - BURST + 6, BURST, BURST});
  PlacePart(*_sticker, {WIDTH - BURST + 6, HEIGHT - BURST + 6, BURST, BURST});
  PlacePart(*_icon, {(WIDTH - PICTURE) / 2, MIDDLE - PICTURE / 2, PICTURE, PICTURE});
  PlacePart(*_amount, {(WIDTH + PICTURE) / 2 + MARGIN, MIDDLE - 25, 260, 50});
  PlacePart(*_formerText, {WIDTH - BUTTON - MARGIN - 280, 42, 260, 40});
  PlacePart(*_leftText, {MARGIN, 64, 330, 40});
  PlacePart(*_timerText, {MARGIN, 24, 330, 38});
  PlacePart(*_buyButton, {WIDTH - BUTTON - MARGIN, 18, BUTTON, 96});
  PutPart(_pictures->Owner(), {0, MIDDLE - HEIGHT / 2}, {WIDTH - 2 * MARGIN, PICTURE});
}

void BigOfferCard::Refresh() {
  StoreItemUiController::Refresh();
  const SpecialOfferObject& offer = *_item->SpecialOffer->Offer;
  _description->SetText(offer.InfoLoc.empty() ? "" : Localize(offer.InfoLoc));
  const auto left = _item->PurchasesLeft();
  _leftText->SetText(left ? Localize("IDS_OFFER_LEFT", {*left}) : "");
  ShowPictures(offer.ImageCdnPath.empty() ? offer.BigOfferLayout : nullptr);
  if (!offer.ImageCdnPath.empty()) CdnTexturePool::Show(*_icon, offer.ImageCdnPath);
}

void BigOfferCard::ShowPictures(const Ptr<BigOfferLayoutObject>& layout) {
  SetGround(ColourOf(layout ? layout->BackgroundFrameColor : BackgroundFrameColor::Common));
  _background->Owner().SetActive(true);
  _background->Owner().SetActive(layout && layout->BackgroundImage &&
                                 BigOfferPictures::Load(*layout->BackgroundImage, *_background));
  const bool hasPictures = _pictures->Show(layout, _item->Object.Get(), WIDTH - 2 * MARGIN);
  _icon->Owner().SetActive(!hasPictures);
  _amount->Owner().SetActive(!hasPictures);
}

}  // namespace Zal
