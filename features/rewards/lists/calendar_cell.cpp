#include "features/rewards/lists/calendar_cell.h"

#include "data/records/resources/quantity.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/theme.h"
#include "features/rewards/lists/reward_preview.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float CAPTION = 30, PICTURE = 88, MARK = 40;

Engine::Colour ColourOf(CalendarCell::Look look, bool isSpecial) {
  using Look = CalendarCell::Look;
  if (look == Look::Ready) return Engine::Theme::GO.Bottom;
  if (look == Look::Collected || look == Look::Missed) return Engine::Hex(0x24384F);
  if (isSpecial) return Engine::Theme::PAY.Edge;
  return look == Look::Next ? Engine::Theme::PLAIN.Edge : Engine::Theme::CARD.Bottom;
}

}  // namespace

void CalendarCell::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_button", _button, Engine::OnSameObject{});
  fields("_caption", _caption);
  fields("_pictureGroup", _pictureGroup);
  fields("_picture", _picture);
  fields("_amount", _amount);
  fields("_doneIcon", _doneIcon);
  fields("_fullBagIcon", _fullBagIcon);
}

void CalendarCell::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PutPart(_caption->Owner(), {0, (HEIGHT - CAPTION) / 2 - 8}, {WIDTH - 12, CAPTION});
  _picture->Owner().SetParent(&_pictureGroup->Owner());
  PutPart(_pictureGroup->Owner(), {0, 0}, {PICTURE, PICTURE});
  PutPart(_picture->Owner(), {0, 0}, {PICTURE, PICTURE});
  PutPart(_amount->Owner(), {0, (CAPTION - HEIGHT) / 2 + 8}, {WIDTH - 12, CAPTION});
  PutPart(_doneIcon->Owner(), {0, 0}, {PICTURE, PICTURE});
  PutPart(_fullBagIcon->Owner(), {(WIDTH - MARK) / 2 - 4, (PICTURE - MARK) / 2}, {MARK, MARK});
  StyleLabel(*_caption, 24, Engine::TextAlignment::Centre);
  StyleLabel(*_amount, 28, Engine::TextAlignment::Centre);
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  _picture->Owner().Get<Engine::Image>()->PreservesAspect = true;
  _doneIcon->IsRaycastTarget = _fullBagIcon->IsRaycastTarget = false;
  SetLook(Look::Ahead);
  SetFits(true);
}

void CalendarCell::Show(const IRewardItem& item) {
  const auto quantity = item.GetQuantity();
  Show(item.GetReward(), quantity ? quantity->GetValue(0) : 0);
}

void CalendarCell::Show(const Engine::Ptr<RewardData>& reward, int64_t amount) {
  _reward = reward;
  _amount->SetText(amount > 0 ? std::to_string(amount) : "");
  _picture->Owner().SetActive(bool(_reward));
  if (_reward) _picture->LoadRewardPreviewImage(_reward, IconStyle::NoBackground);
}

void CalendarCell::Show(const ResourceTypeData& resource, int64_t amount) {
  _reward = nullptr;
  _amount->SetText(std::to_string(amount));
  _picture->Owner().SetActive(true);
  _picture->LoadResourcePreviewImage(resource, IconStyle::NoBackground);
}

void CalendarCell::SetLook(Look look, bool isSpecial) {
  _look = look;
  MakeSurface(*_plate, ColourOf(look, isSpecial));
  _plate->IsRaycastTarget = true;
  _doneIcon->Owner().SetActive(look == Look::Collected);
  // Members get more: who has joined or left since was paid another amount.
  _amount->Owner().SetActive(look != Look::Collected);
  _pictureGroup->Alpha = look == Look::Collected || look == Look::Missed ? 0.35f : 1;
  _caption->Colour = look == Look::Missed ? Engine::Theme::FAINT : Engine::Colour();
}

void CalendarCell::OnPressed() {
  if (_look == Look::Ready && OnCollect)
    OnCollect();
  else if (_reward && RewardPreview::HasContents(*_reward))
    RewardPreview::Open({_reward});
  else if (_fullBagIcon->Owner().IsActive())
    ToasterNotificationCenter::Instance().Post("IDS_OVERFLOW_ASK");
}

}  // namespace Zal
