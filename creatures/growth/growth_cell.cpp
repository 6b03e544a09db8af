#include "creatures/growth/growth_cell.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/growth/popup_growth_ability.h"
#include "data/records/resources/resource_type_data.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

namespace {

constexpr float WIDTH = 210, PRICE_WIDTH = 156, HEIGHT = 200, PICTURE = 120, TEXT_HEIGHT = 72;
constexpr float PICTURE_PLACE = (HEIGHT - PICTURE) / 2, TEXT_PLACE = -(HEIGHT - TEXT_HEIGHT) / 2;
constexpr Engine::Colour LACKING{1, 0.45f, 0.42f, 1};

}  // namespace

void GrowthCell::Describe(Fields& fields) {
  fields("_button", _button, Engine::OnSameObject{});
  fields("_ability", _ability);
  fields("_picture", _picture);
  fields("_text", _text);
}

void GrowthCell::ArrangeTemplate() {
  Sibling<Engine::LayoutElement>().Fix({WIDTH, HEIGHT});
  Sibling<Engine::Image>().SetAlpha(0);
  PutPart(_ability->Owner(), {0, PICTURE_PLACE}, {PICTURE, PICTURE});
  PutPart(_picture->Owner(), {0, PICTURE_PLACE}, {PICTURE - 16, PICTURE - 16});
  PutPart(_text->Owner(), {0, TEXT_PLACE}, {WIDTH - 8, TEXT_HEIGHT});
  _text->FontSize = 28;
  _text->Alignment = Engine::TextAlignment::Centre;
  _text->IsRaycastTarget = false;
}

void GrowthCell::OnEnabled() {
  _listeners.Add(_button->Clicked, [this] { Explain(); });
}

void GrowthCell::Explain() const {
  if (_whenTapped) _whenTapped();
  if (_model) return PopupGrowthAbility::Open(_model);
  if (!_explanation.empty()) Tooltip::Show(*_button, _title, _explanation);
}

void GrowthCell::Show(const GrowthReward& reward) {
  _model = reward.Ability;
  _title = reward.Title;
  _explanation = reward.Explanation;
  _whenTapped = reward.WhenTapped;
  _ability->Owner().SetActive(bool(_model));
  _picture->Owner().SetActive(!_model);
  if (_model) _ability->SetIcon(*_model);
  if (!_model && reward.Picture) _picture->LoadImageFromBundle(*reward.Picture);
  _text->SetText(reward.Text);
}

void GrowthCell::ShowCost(const ResourceTypeData& resource, int64_t amount) {
  _model = nullptr;
  _title.clear();
  _explanation = Localize(resource.GetResourceLocalizeKeyName());
  // Three of them have room beside a button.
  Sibling<Engine::LayoutElement>().PreferredWidth = Sibling<Engine::LayoutElement>().MinWidth = PRICE_WIDTH;
  _ability->Owner().SetActive(false);
  _picture->LoadResourcePreviewImage(resource, IconStyle::NoBackground);
  _text->SetText(TextOfNumber(amount));
  const bool isThere = ResourceManager::Instance().GetCurrencyAmount(resource.TypeId) >= amount;
  _text->Colour = isThere ? Engine::Colour() : LACKING;
}

}  // namespace Zal
