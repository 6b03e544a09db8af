#include "map/scents/consumable_icon.h"

#include "data/records/resources/resource_type_data.h"
#include "engine/interface/label.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void ConsumableIcon::Describe(Engine::Fields& fields) {
  fields("_btn", _btn);
  fields("_img", _img);
  fields("_timerText", _timerText);
  fields("_timer", _timer, Engine::OnSameObject{});
  fields("_animator", _animator, Engine::OnSameObject{});
}

// The picture lies on the button, and the time under both.
void ConsumableIcon::ArrangeTemplate() {
  PutPart(_btn->Owner(), {0, 25}, {140, 140});
  PutPart(_img->Owner(), {0, 25}, {90, 90});
  PutPart(_timerText->Owner(), {0, -72}, {SIZE.X, 46});
  _img->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  _timerText->Alignment = Engine::TextAlignment::Centre;
}

void ConsumableIcon::OnCreated() {
  SetLabel(*_btn, "");
  _timer->Text = _timerText;
  _listeners.Add(_timer->Callback, this, &ConsumableIcon::Clear);
}

void ConsumableIcon::Init(int32_t remainingTime, const Engine::Ptr<ResourceTypeData>& resource) {
  if (remainingTime < 1) return;
  Owner().SetActive(true);
  _timer->NetTimer.SetEndIn(remainingTime, TimeUnit::Second);
  _timer->StartTimer();
  if (resource) _img->LoadResourcePreviewImage(*resource, IconStyle::NoBackground);
}

void ConsumableIcon::Clear() {
  _timer->StopTimer();
  Owner().SetActive(false);
}

}  // namespace Zal
