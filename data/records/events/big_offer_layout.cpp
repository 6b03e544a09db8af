#include "data/records/events/big_offer_layout.h"

namespace Zal {

EnumerationNames NamesOf(BigOfferImageObject::Source) {
  static constexpr auto NAMES = NumberedNames("Bundle", "CDN");
  return NAMES;
}
EnumerationNames NamesOf(BackgroundFrameColor) {
  static constexpr auto NAMES = NumberedNames("1-Common", "2-Rare", "3-Epic", "4-Legendary", "5-Unique",
                                              "6-Premium", "7-Apex", "8-Omega");
  return NAMES;
}
EnumerationNames NamesOf(BigOfferLayout) {
  static constexpr auto NAMES = NumberedNames("Undefined", "Cards", "Mixed", "NonCards");
  return NAMES;
}

void BigOfferImageObject::Describe(Fields& fields) {
  fields("is", ImageSource);
  fields("iu", ImageBundle);
  fields("ic", ImageCdn);
}

void BigOfferCardsLayout::Describe(Fields& fields) {
  static constexpr const char* NAMES[] = {"c1", "c2", "c3", "c4", "c5", "c6", "c7", "c8", "c9", "c10"};
  for (size_t i = 0; i < std::size(NAMES); i++) fields(NAMES[i], Images[i]);
}

void BigOfferMixedLayout::Describe(Fields& fields) {
  static constexpr const char* NAMES[] = {"c1", "c2", "c3", "c4", "c5", "c6", "c7", "c8"};
  fields("cii", CenterItemImage);
  for (size_t i = 0; i < std::size(NAMES); i++) fields(NAMES[i], Images[i]);
}

void BigOfferNonCardsLayout::Describe(Fields& fields) {
  static constexpr const char* NAMES[] = {"ii1", "ii2", "ii3", "ii4", "ii5"};
  for (size_t i = 0; i < std::size(NAMES); i++) fields(NAMES[i], Images[i]);
}

std::vector<Ptr<BigOfferImageObject>> BigOfferLayoutObject::Pictures() const {
  using enum Zal::BigOfferLayout;
  if (BigOfferLayout == Cards && CardsLayout) return CardsLayout->Present();
  if (BigOfferLayout == NonCards && NonCardsLayout) return NonCardsLayout->Present();
  if (BigOfferLayout != Mixed || !MixedLayout) return {};
  auto pictures = MixedLayout->Present();
  if (MixedLayout->CenterItemImage)
    pictures.insert(pictures.begin() + std::ssize(pictures) / 2, MixedLayout->CenterItemImage);
  return pictures;
}

void BigOfferLayoutObject::Describe(Fields& fields) {
  fields("bi", BackgroundImage);
  fields("bfc", BackgroundFrameColor);
  fields("bol", BigOfferLayout);
  fields("cl", CardsLayout);
  fields("ml", MixedLayout);
  fields("ncl", NonCardsLayout);
}

}  // namespace Zal
