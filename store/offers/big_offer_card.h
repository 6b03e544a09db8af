// A big offer: as wide as the page, with a picture of all that is in it.
#pragma once
#include "data/records/events/big_offer_layout.h"
#include "fx/interface/light_rays.h"
#include "store/screens/store_item_ui_controller.h"
#include "ui/widgets/rows.h"

namespace Zal {

class BigOfferPicture : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // How much of it there is, when that is known.
  void Show(const BigOfferImageObject& image, const std::string& amount);

 private:
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _amount;
};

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
  Engine::Ref<Engine::SceneObject> _pictures;
  Rows<BigOfferPicture> _shown{_pictures};
};

}  // namespace Zal
