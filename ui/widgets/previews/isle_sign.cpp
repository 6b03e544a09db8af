#include "ui/widgets/previews/isle_sign.h"

#include "data/framework/assets_manager.h"
#include "data/records/map/isle_config.h"
#include "engine/interface/layout_element.h"
#include "events/campaign_events.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

IsleSign::Meaning IsleSign::Of(const Ptr<IOTSpecialObjectiveData>& goal) {
  if (!goal) return {};
  const auto config = GetConfiguration<IsleConfig>();
  const bool isHunt = goal->GetSpecialObjectiveType() == IOTSpecialObjectiveData::SpecialObjectiveType::Drone;
  const auto picture = !config  ? std::nullopt
                       : isHunt ? config->GetDroneRequirementIcon(goal)
                                : config->GetBattleRequirementIcon(goal);
  return {picture, goal->GetDynamicDescription(),
          [goal] { EventDelegate::FireOpenIOTSpecialObjectiveTooltipEvent(goal); }};
}

IsleSign::Meaning IsleSign::Of(const Ptr<IConstraint>& rule) {
  if (!rule) return {};
  const auto config = GetConfiguration<IsleConfig>();
  return {config ? config->GetRuleIcon(rule) : std::nullopt, rule->GetConstraintTextLocalizedKey(),
          [rule] { EventDelegate::FireOpenIOTRuleTooltipEvent(rule); }};
}

void IsleSign::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_touch", _touch, Engine::OnSameObject{});
  fields("_picture", _picture);
  fields("_words", _words);
}

void IsleSign::ArrangeTemplate() {
  constexpr float MARGIN = 10;
  Owner().Add<Engine::LayoutElement>().PreferredHeight = SIDE;
  _plate->Colour = Engine::Hex(0x33475F);
  PlacePart(*_picture, {MARGIN, MARGIN, SIDE - 2 * MARGIN, SIDE - 2 * MARGIN});
  PlacePart(*_words, {SIDE + MARGIN, 4, LINE - SIDE - 2 * MARGIN, SIDE - 8});
  StyleLabel(*_words, 34, Engine::TextAlignment::Left);
  _words->Wraps = true;
}

void IsleSign::OnEnabled() {
  const auto explain = [this] {
    if (_words->Owner().IsActiveSelf()) return;
    Tooltip::Show(*this, "", _meaning.Text);
    if (_meaning.TellOthers) _meaning.TellOthers();
  };
  _listeners.Add(_touch->Tapped, explain);
  _listeners.Add(_touch->Held, explain);
}

void IsleSign::Show(const Meaning& meaning) { Show(meaning, SIDE); }
void IsleSign::ShowLine(const Meaning& meaning) { Show(meaning, LINE); }

void IsleSign::Show(const Meaning& meaning, float width) {
  Owner().Get<Engine::LayoutElement>()->PreferredWidth = width;
  Engine::RectOf(*this).SetSize({width, SIDE});
  if (meaning.Picture) {
    _picture->LoadImageFromBundle(*meaning.Picture);
  } else {
    _picture->ShowStandIn("mission");
  }
  _meaning = meaning;
  _words->SetText(meaning.Text);
  _words->Owner().SetActive(width > SIDE);
}

}  // namespace Zal
