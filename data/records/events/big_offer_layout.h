// How the banner of a big offer is put together: a ground in the colour of a rarity, a picture that may cover it, and pictures
// of what is in the offer.
#pragma once
#include <vector>

#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct BigOfferImageObject : Orvex::GlimraObject {
  enum class Source { Bundle, CDN };
  Source ImageSource = Source::Bundle;
  ImageLink ImageBundle;
  std::string ImageCdn;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(BigOfferImageObject::Source);

enum class BackgroundFrameColor { Common, Rare, Epic, Legendary, Unique, Premium, Apex, Omega };
EnumerationNames NamesOf(BackgroundFrameColor);
enum class BigOfferLayout { Undefined, Cards, Mixed, NonCards };
EnumerationNames NamesOf(BigOfferLayout);

// Several pictures of one kind; those that are missing are left out.
template <int COUNT>
struct BigOfferImages : Orvex::GlimraObject {
  Ptr<BigOfferImageObject> Images[COUNT];
  std::vector<Ptr<BigOfferImageObject>> Present() const {
    std::vector<Ptr<BigOfferImageObject>> present;
    for (const auto& image : Images)
      if (image) present.push_back(image);
    return present;
  }
};
struct BigOfferCardsLayout : BigOfferImages<10> {
  void Describe(Fields& fields) override;
};
struct BigOfferMixedLayout : BigOfferImages<8> {
  Ptr<BigOfferImageObject> CenterItemImage;  // the cards stand to its left and right
  void Describe(Fields& fields) override;
};
struct BigOfferNonCardsLayout : BigOfferImages<5> {
  void Describe(Fields& fields) override;
};

struct BigOfferLayoutObject : Orvex::GlimraObject {
  Ptr<BigOfferImageObject> BackgroundImage;
  Zal::BackgroundFrameColor BackgroundFrameColor = Zal::BackgroundFrameColor::Common;
  Zal::BigOfferLayout BigOfferLayout = Zal::BigOfferLayout::Undefined;
  Ptr<BigOfferCardsLayout> CardsLayout;
  Ptr<BigOfferMixedLayout> MixedLayout;
  Ptr<BigOfferNonCardsLayout> NonCardsLayout;

  // From left to right.
  std::vector<Ptr<BigOfferImageObject>> Pictures() const;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
