#include "ui/team_selection/team_select_icon.h"

#include "creatures/cards/dino_card_health_state.h"
#include "creatures/cards/other_icon_controllers.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/sprite.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float MARK = 60;

}  // namespace

void TeamSelectIcon::Describe(Engine::Fields& fields) {
  fields("_slot", _slot, Engine::OnSameObject{});
  fields("_cautionIcon", _cautionIcon);
}

void TeamSelectIcon::ArrangeTemplate() {
  PlacePart(*_cautionIcon, {6, CreatureCard::HEIGHT - MARK, MARK, MARK});
  _cautionIcon->Sprite = Engine::New<Engine::Sprite>("warning");
  _cautionIcon->IsRaycastTarget = false;
  _cautionIcon->Owner().SetActive(false);
}

void TeamSelectIcon::OnEnabled() {
  _slot->OnTapped = [this] {
    if (OnTapped) OnTapped();
  };
}

void TeamSelectIcon::AssignCreature(const Ptr<Creature>& creature) {
  _creature = creature;
  Refresh();
  const auto milestones =
      ConstraintHelper::GetHighestMilestoneCreatureLevelAllowed(Restrictions.GetConstraints());
  if (creature && milestones && !IsOpponent && !IsLent) ExplainMilestoneFlooring(*milestones, {creature});
}

void TeamSelectIcon::UnassignCreature() {
  _creature = nullptr;
  Refresh();
}

void TeamSelectIcon::UpdateVisual(RosterSortingType sorting, bool showsClass) {
  _sorting = sorting;
  _showsClass = showsClass;
  Refresh();
}

void TeamSelectIcon::SetNumber(int32_t number) {
  _emptyText = std::string(CreatureSlot::PLUS) + "\n" + std::to_string(number);
  Refresh();
}

void TeamSelectIcon::SetFillable(bool isFillable) {
  _isFillable = isFillable;
  Refresh();
}

void TeamSelectIcon::SetArrowActive(bool isActive) {
  if (!isActive) {
    _pointing.Stop();
    if (_arrow) GetWorld().Destroy(_arrow->Owner());
  } else if (!_arrow && !_pointing.IsRunning())
    _pointing = Start(PointLater());
}

Engine::Routine TeamSelectIcon::PointLater() {
  constexpr float SECONDS_TO_HESITATE = 5;
  co_await Engine::Seconds(SECONDS_TO_HESITATE);
  _arrow = BobbingArrow::PutOn(*this);
}

void TeamSelectIcon::Refresh() {
  if (_creature) {
    _slot->OnRemoved = OnRemoved;
    _slot->ShowCreature(_creature, _sorting, _showsClass);
  } else {
    _slot->ShowEmpty(_isFillable ? _emptyText : _emptyText + " !");
  }
  if (_creature && (IsOpponent || IsLent)) {
    const CreatureStaticData& species = *_creature->Data;
    _slot->Card().ShowSpecies(species, CardLook::Owned, species.GetCreatureSkinIcon(_creature->SkinId));
  }
  if (_creature && !IsOpponent) Restrictions.ShowSortedStat(_slot->Card(), *_creature, _sorting);
  ShowHealth();
  const bool isAdvised =
      !_creature || Recommendations.GetCreatureValidity(_creature, WrongLevel::IsInvalid).IsCreatureValid;
  _cautionIcon->Owner().SetActive(!isAdvised);
}

void TeamSelectIcon::ShowHealth() {
  Engine::SceneObject& card = _slot->Card().Owner();
  if (!_creature || !ShowsHealth) return DinoCardHealthState::TakeFrom(card);
  DinoCardHealthState::PutOn(card).Show(*_creature, *_creature->CreatureHpState);
}

}  // namespace Zal
