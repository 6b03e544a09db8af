// A big offer: as wide as the page, with a picture of all that is in it.
#pragma once
#include "data/records/events/big_offer_layout.h"
#include "store/screens/store_item_ui_controller.h"
#include "ui/widgets/rows.h"

namespace Zal {

class BigOfferPicture : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void Show(const BigOfferImageObject& image);

 private:
  Engine::Ref<PreviewImageLoader> _picture;
};

class BigOfferCard : public StoreItemUiController {
 public:
  static constexpr float WIDTH = 820, HEIGHT = 430;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void Refresh() override;

 private:
  void ShowPictures(const Ptr<BigOfferLayoutObject>& layout);

  Engine::Ref<PreviewImageLoader> _background;
  Engine::Ref<Engine::Text> _description, _leftText;
  Engine::Ref<Engine::SceneObject> _pictures;
  Rows<BigOfferPicture> _shown{_pictures};
};

}  // namespace Zal
