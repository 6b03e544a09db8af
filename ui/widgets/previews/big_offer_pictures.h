// What is in a big offer, side by side, as its layout says: with the amounts that are known.
#pragma once
#include "data/records/events/big_offer_layout.h"
#include "data/records/store/store_item_object.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"

namespace Zal {

class BigOfferPicture : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // How much of it there is, when that is known.
  void Show(const BigOfferImageObject& image, const std::string& amount, float side);

 private:
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _amount;
};

class BigOfferPictures : public Engine::Component {
 public:
  static constexpr float HEIGHT = 220, SPACE = 20;

  void ArrangeTemplate() override;
  // As many as there are share the width. Answers whether there are any; without a layout there are none. Without the box,
  // nothing is said of amounts.
  bool Show(const Ptr<BigOfferLayoutObject>& layout, const StoreItemObject* box, float width);

  // From the content network, or from a bundle. Answers whether there is one.
  static bool Load(const BigOfferImageObject& image, PreviewImageLoader& picture);

 private:
  void OnCreated() override { _parent = Owner(); }
  Engine::Ref<Engine::SceneObject> _parent;
  Rows<BigOfferPicture> _shown{_parent};
};

}  // namespace Zal
