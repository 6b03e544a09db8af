// The picture of an offer: a creature that lives before its ground and greets who taps it, or a picture without one.
//
//   _picture->Show({.Creature = species, .BackgroundCdn = offer.Background3dImageCDN});
#pragma once
#include "creatures/figure/figure_view.h"
#include "ui/widgets/previews/news_picture.h"

namespace Zal {

struct OfferPicture {
  Engine::Ptr<CreatureStaticData> Creature = {};
  // On the content network
  std::string BackgroundCdn = {}, BannerCdn = {};
  // In content bundles
  std::optional<AssetIdentifier> Background = {}, Image = {};
};

class OfferCreature3dView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Hides itself when there is nothing to show.
  void Show(const OfferPicture& picture);

 private:
  void OnEnabled() override;

  Engine::Ref<NewsPicture> _background;
  Engine::Ref<FigureView> _figure;
  Engine::Ref<PreviewImageLoader> _image;
};

}  // namespace Zal
