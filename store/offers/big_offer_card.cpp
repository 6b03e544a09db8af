#include "store/offers/big_offer_card.h"

#include <algorithm>

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/resources/reward_data.h"
#include "engine/interface/canvas.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float MARGIN = 28, PICTURE = 220, SPACE = 20;

Engine::Colour ColourOf(BackgroundFrameColor frame) {
  static constexpr uint32_t COLOURS[] = {0x4A6076, 0x2B5FA8, 0x9A7A1E, 0xA83A3A,
                                         0x2E8B57, 0x8A5A12, 0x50505A, 0x7A3A9A};
  const auto place = size_t(frame);
  return Engine::Hex(COLOURS[place < std::size(COLOURS) ? place : 0]);
}

// From the content network, or from a bundle. Answers whether there is one.
bool Load(const BigOfferImageObject& image, PreviewImageLoader& picture) {
  if (image.ImageSource == BigOfferImageObject::Source::CDN && !image.ImageCdn.empty()) {
    picture.LoadFromCdn(image.ImageCdn);
    return true;
  }
  const auto asset = image.ImageBundle.GetNoWarning();
  if (asset) picture.LoadImageFromBundle(*asset);
  return asset.has_value();
}

// What the box has of a thing that is pictured by its own icon.
std::string AmountOf(const BigOfferImageObject& image, const StoreItemObject& box) {
  const auto asset = image.ImageBundle.GetNoWarning();
  const auto reward = box.ItemProduct && box.ItemProduct->RewardProduct
                          ? box.ItemProduct->RewardProduct->RewardData.GetNoWarning()
                          : nullptr;
  if (!asset || !reward) return "";
  for (const RewardItemValue& item : reward->GetRewardPreview()) {
    if (item.Reward && item.Quantity && item.Reward->GetNoBackgroundIconAssetId() == asset)
      return TextOfNumber(item.Quantity->GetValue(0));
  }
  return "";
}

}  // namespace

void BigOfferPicture::Describe(Engine::Fields& fields) {
  fields("_picture", _picture, Engine::OnSameObject{});
  fields("_amount", _amount);
}

void BigOfferPicture::ArrangeTemplate() {
  Engine::RectOf(*_amount).SetAnchors({0, 0}, {1, 0});
  Engine::RectOf(*_amount).SetPivot({0.5f, 0});
  Engine::RectOf(*_amount).SetSizeDelta({0, 56});
  Engine::RectOf(*_amount).SetAnchoredPosition({0, -44});
  StyleLabel(*_amount, 46, Engine::TextAlignment::Centre);
}

void BigOfferPicture::Show(const BigOfferImageObject& image, const std::string& amount) {
  _amount->SetText(amount);
  Load(image, *_picture);
}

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
  size->PreferredWidth = WIDTH, size->PreferredHeight = HEIGHT;
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  Owner().Add<Engine::Mask>();
  _background->Owner().SetSiblingIndex(0);
  _light->Owner().SetSiblingIndex(1);
  _light->Colour = Engine::Hex(0xFFD873, 0.7f);
  auto& row = _pictures->Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = SPACE;
  row.ChildAlignment = Engine::TextAlignment::Centre;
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
  PutPart(*_pictures, {0, MIDDLE - HEIGHT / 2}, {WIDTH - 2 * MARGIN, PICTURE});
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
  _background->Owner().SetActive(true);
  _background->Owner().SetActive(layout && layout->BackgroundImage &&
                                 Load(*layout->BackgroundImage, *_background));
  const float room = (WIDTH - 2 * MARGIN + SPACE) / float(std::max<size_t>(pictures.size(), 1)) - SPACE;
  const float side = std::min(room, PICTURE);
  _shown.Show(pictures, [this, side](BigOfferPicture& picture, const Ptr<BigOfferImageObject>& image) {
    Engine::RectOf(picture).SetSize({side, side});
    picture.Show(*image, AmountOf(*image, *_item->Object));
  });
}

}  // namespace Zal
