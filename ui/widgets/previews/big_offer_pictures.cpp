#include "ui/widgets/previews/big_offer_pictures.h"

#include <algorithm>

#include "core/util/number_text.h"
#include "data/records/resources/reward_data.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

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
  Owner().Add<Engine::LayoutElement>();
}

void BigOfferPicture::Show(const BigOfferImageObject& image, const std::string& amount, float side) {
  auto& size = Sibling<Engine::LayoutElement>();  // for popups, which arrange their parts themselves
  size.Prefer({side, side});
  Engine::RectOf(*this).SetSize({side, side});
  _amount->SetText(amount);
  BigOfferPictures::Load(image, *_picture);
}

bool BigOfferPictures::Load(const BigOfferImageObject& image, PreviewImageLoader& picture) {
  if (image.ImageSource == BigOfferImageObject::Source::CDN && !image.ImageCdn.empty()) {
    picture.LoadFromCdn(image.ImageCdn);
    return true;
  }
  const auto asset = image.ImageBundle.GetNoWarning();
  if (asset) picture.LoadImageFromBundle(*asset);
  return asset.has_value();
}

void BigOfferPictures::ArrangeTemplate() {
  auto& row = Owner().Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = SPACE;
  row.ChildAlignment = Engine::TextAlignment::Centre;
}

bool BigOfferPictures::Show(const Ptr<BigOfferLayoutObject>& layout, const StoreItemObject* box,
                            float width) {
  const auto pictures = layout ? layout->Pictures() : std::vector<Ptr<BigOfferImageObject>>();
  const float room = (width + SPACE) / float(std::max<size_t>(pictures.size(), 1)) - SPACE;
  const float side = std::min(room, HEIGHT);
  _shown.Show(pictures, [&](BigOfferPicture& picture, const Ptr<BigOfferImageObject>& image) {
    picture.Show(*image, box ? AmountOf(*image, *box) : "", side);
  });
  return !pictures.empty();
}

}  // namespace Zal
