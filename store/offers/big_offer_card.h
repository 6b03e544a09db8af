// A big offer: as wide as the page, with a picture of all that is in it.
#pragma once
#include "fx/interface/light_rays.h"
#include "store/screens/store_item_ui_controller.h"
#include "ui/widgets/previews/big_offer_pictures.h"

namespace Zal {

class BigOfferCard : public StoreItemUiController {
 public:
  static constexpr float WIDTH = 1016, HEIGHT = 520;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void Refresh() override;
  void Arrange() override;

 private:
  void ShowPictures(const Ptr<BigOfferLayoutObject>& layout);

  Engine::Ref<PreviewImageLoader> _background;
  Engine::Ref<Engine::Text> _description, _leftText;
  Engine::Ref<LightRays> _light;
  Engine::Ref<BigOfferPictures> _pictures;
};

}  // namespace Zal
