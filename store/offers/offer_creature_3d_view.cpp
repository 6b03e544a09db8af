#include "store/offers/offer_creature_3d_view.h"

#include "analytics/hub/logical_context.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/pointer_trigger.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 820, HEIGHT = 360, FIGURE = 560;

}  // namespace

void OfferCreature3dView::Describe(Engine::Fields& fields) {
  fields("_background", _background, Engine::OnSameObject{});
  fields("_figure", _figure);
  fields("_image", _image);
}

void OfferCreature3dView::ArrangeTemplate() {
  _background->FitWidth(WIDTH, HEIGHT / WIDTH);
  PutPart(_figure->Owner(), {}, {FIGURE, HEIGHT});
  _figure->Owner().Add<Engine::PointerTrigger>();
  PutPart(_image->Owner(), {}, {WIDTH, HEIGHT});
  _image->Owner().Get<Engine::Image>()->PreservesAspect = true;
}

void OfferCreature3dView::OnEnabled() {
  _figure->IsRaycastTarget = true;
  _listeners.Add(_figure->Owner().Get<Engine::PointerTrigger>()->On(Engine::PointerEventKind::Click),
                 [this](const Engine::PointerEvent&) { _figure->Do("Interaction"); });
}

void OfferCreature3dView::Show(const OfferPicture& picture) {
  const bool hasImage = picture.Image || !picture.BannerCdn.empty();
  Owner().SetActive(picture.Creature || hasImage);
  _background->ShowPicture(picture.BackgroundCdn);
  if (picture.Background) _background->LoadImageFromBundle(*picture.Background);
  _figure->Owner().SetActive(bool(picture.Creature));
  if (picture.Creature) {
    LogicalContext::AddTo(_figure->Owner(), picture.Creature->DevName);
    _figure->Show(picture.Creature->GetCreatureSkinAsset(CreatureType::Lab));
    _figure->Do("Interaction");  // it greets him
  }
  _image->Owner().SetActive(!picture.Creature && hasImage);
  if (picture.Creature || !hasImage) return;
  if (picture.Image) {
    _image->LoadImageFromBundle(*picture.Image);
  } else {
    _image->LoadFromCdn(picture.BannerCdn);
  }
}

}  // namespace Zal
