#include "features/rewards/reward_view.h"

#include <cmath>
#include <numbers>

#include "base/values/text.h"
#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "core/tween/animate.h"
#include "core/tween/tween.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/social/emote_data.h"
#include "engine/scene/world.h"
#include "features/rewards/lists/reward_cell.h"
#include "session/player/player_save.h"
#include "ui/widgets/previews/moving_emote.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr Engine::Colour GOLD = Engine::Hex(0xFFC24A);
constexpr float MIDDLE = 110;  // of what is won, above that of the view

// Sizes need more than whole numbers.
float Between(float start, float end, float progress) { return std::lerp(start, end, progress); }

// Fills or empties a text; an empty one takes no room.
void Say(const Engine::Ref<Engine::Text>& text, const std::string& words) {
  text->SetText(words);
  text->Owner().SetActive(!words.empty());
}

std::string WithPlus(int64_t amount) { return "+ " + TextOfNumber(amount); }

}  // namespace

const char* WarningFor(const Reward& reward, RewardOrigin origin) {
  if (origin.IsFound) return "IDS_BAG_FULL";
  if (reward.RewardType == RewardIOTTicket::Get_Type()) return "IDS_TRIAL_TICKETS_MAIL_OVERFLOW_DESC";
  const bool isWonDna = reward.RewardType == RewardGenericDNA::Get_Type() && !origin.IsPurchase;
  return isWonDna ? "IDS_GENERIC_INVENTORY_LIMIT_REACHED" : "IDS_REFUNDTOKEN_RS_CLAIM_MAIL";
}

int64_t AmountThatComes(const Reward& reward, RewardOrigin origin) {
  return reward.GetRewardAmount() - (origin.IsFound ? RewardLedger::AmountWithoutRoom(reward, origin) : 0);
}

void RewardView::Describe(Engine::Fields& fields) {
  fields("_light", _light);
  fields("_confetti", _confetti);
  fields("_title", _title);
  fields("_rarityText", _rarity);
  fields("_picture", _picture);
  fields("_figure", _figure);
  fields("_quantityText", _quantity);
  fields("_dnaBar", _dnaBar);
  fields("_dnaProgress", _dnaProgress);
  fields("_warningText", _warning);
}

// One thing on the whole screen, from its name down to what it adds to.
void RewardView::ArrangeTemplate() {
  PutPart(Owner(), {0, -10}, {1000, 1400});
  for (Engine::SceneObject* const part : {&_light->Owner(), &_confetti->Owner()})
    PutPart(*part, {0, 110}, {1500, 1500});
  PutPart(_title->Owner(), {0, 590}, {980, 110});
  PutPart(_rarity->Owner(), {0, 508}, {980, 64});
  PutPart(_picture->Owner(), {0, MIDDLE}, {640, 640});
  PutPart(_figure->Owner(), {0, 110}, {980, 720});
  PutPart(_quantity->Owner(), {0, -310}, {980, 120});
  PutPart(_dnaBar->Owner(), {0, -424}, {620, 64});
  PutPart(_dnaProgress->Owner(), {0, -424}, {620, 64});
  PutPart(_warning->Owner(), {0, -560}, {940, 130});
  _title->FontSize = 84;
  _rarity->FontSize = 46;
  _quantity->FontSize = 92;
  _dnaProgress->FontSize = 38;
  _title->IsBold = _rarity->IsBold = _quantity->IsBold = _dnaProgress->IsBold = true;
  for (const auto& text : {_title, _rarity, _quantity, _dnaProgress, _warning->Owner().Get<Engine::Text>()})
    text->Alignment = Engine::TextAlignment::Centre;
}

void RewardView::SetRewardData(const Reward& reward, RewardOrigin origin) {
  for (const auto& text : {_title, _rarity, _quantity, _dnaProgress}) Say(text, "");
  _warning->SetText("");
  if (RewardLedger::AmountWithoutRoom(reward, origin) > 0)
    _warning->SetTextFromLocKey(WarningFor(reward, origin));
  _dnaBar->Owner().SetActive(false);
  _light->Colour = GOLD;
  if (const auto* const dna = dynamic_cast<const RewardDna*>(&reward)) {
    ShowDna(*dna, AmountThatComes(reward, origin));
  } else if (const auto* const resource = dynamic_cast<const ResourceReward*>(&reward)) {
    ShowResource(*resource, AmountThatComes(reward, origin));
  } else if (const auto* const collectible = dynamic_cast<const RewardCollectible*>(&reward)) {
    ShowCollectible(*collectible);
  } else if (const auto* const incubator = dynamic_cast<const RewardIncubator*>(&reward)) {
    ShowIncubator(*incubator);
  } else if (const auto* const experience = dynamic_cast<const RewardBattlePassXp*>(&reward)) {
    ShowExperience(*experience);
  }
}

void RewardView::ShineIn(const Engine::Colour& colour) {
  _light->Colour = colour;
  Ground = {0.05f + 0.5f * colour.R, 0.05f + 0.5f * colour.G, 0.12f + 0.5f * colour.B, 1};
}

void RewardView::ShowResource(const ResourceReward& reward, int64_t amount) {
  Say(_quantity, WithPlus(amount));
  const auto resource = reward.GetResource();
  if (!resource) return;
  // A token that takes boosts back is called like the boost elsewhere.
  const auto token = resource.As<AEPResetTokenResourceData>();
  const auto tokenName = token ? token->AEPResetTokenData.GetOrDefault()->LocalizedFullName : "";
  Say(_title, Localize(tokenName.empty() ? resource->GetResourceLocalizeKeyName() : tokenName));
  if (const auto dna = resource.As<GenericDNAResourceData>()) ShineIn(dna->Rarity()->TextColor);
  _picture->LoadResourcePreviewImage(*resource);
}

void RewardView::ShowDna(const RewardDna& reward, int64_t amount) {
  const auto species = reward.CreatureDnaResource->Creature();
  const auto rarity = species->Rarity();
  _creature = PlayerSave::Instance().GetCreature(*species);
  _turns = rarity->OrderingPriority - 1;
  Say(_title, Localize(species->LocalizedKeyName));
  Say(_rarity, Localize(rarity->LocalizedName));
  ShineIn(rarity->TextColor);
  _rarity->Colour = Lerp(rarity->TextColor, {}, 0.55f);  // it stands on ground of that colour
  Say(_quantity, WithPlus(amount));
  ShowFigure(species->GetCreatureSkinAsset(CreatureType::Lab));
}

void RewardView::ShowFigure(const AssetIdentifier& model) {
  _picture->Owner().SetActive(false);
  _figure->Show(model);
  _figure->Do("Interaction");
}

void RewardView::ShowCollectible(const RewardCollectible& reward) {
  const auto collectible =
      CollectibleSave::GetCollectibleDataFrom(reward.CollectibleId, reward.CollectibleType);
  if (!collectible) return;
  const std::string name = NameOf(*collectible);
  Say(_title, name.empty() ? Localize("IDS_NEW") : name);
  if (RunningGame::Current().OwnsCollectible(reward.CollectibleId)) {
    _warning->SetTextFromLocKey("IDS_ERROR_REWARD_COLLECTED");
  }
  const auto* const skin = dynamic_cast<const CreatureSkinData*>(collectible.Get());
  const auto wearer = skin ? DataManager::Instance().GetCreatureFromSkin(*skin) : nullptr;
  if (wearer) {
    ShowFigure(wearer->GetCreatureSkinAsset(skin->Id, CreatureType::Lab));
  } else {
    _picture->ShowCollectible(*collectible);
  }
  if (const auto emote = collectible.As<EmoteData>()) PlayEmoteSound(*this, emote->EmoteSfx);
}

void RewardView::ShowIncubator(const RewardIncubator& reward) {
  const auto record = DataLink<RewardIncubatorV2Data>(reward.RewardId).GetNoWarning();
  Say(_title, Localize(record ? record->LocalizedName : "IDS_INCUBATOR"));
  if (record) ShineIn(record->OutlineColor);
  if (!reward.ImageName.empty()) return _picture->LoadFromCdn(reward.ImageName);
  if (record) {
    _picture->LoadRewardPreviewImage(record);
  } else {
    _picture->ShowStandIn("incubator");
  }
}

void RewardView::ShowExperience(const RewardBattlePassXp& reward) {
  const bool isSubscribed = RunningGame::Current().HasActiveSubscription();
  const std::string amount = WithPlus(reward.Amount);
  Say(_quantity, isSubscribed ? Orvex::Format("<color=#FFF143>{0}</color>", amount) : amount);
  if (reward.BattlePassXpData) Say(_title, Localize(reward.BattlePassXpData->LocalizedName));
  _picture->ShowStandIn("experience");
}

// --- Movement

// What doesn't live sways a little, and trembles while it opens.
void RewardView::OnFrame() {
  const double time = GetWorld().Clock.Time();
  const auto angle = float(3 * std::sin(2.2 * time) + 9 * _trembling * std::sin(45 * time));
  _picture->Owner().LocalRotation = Engine::Quaternion::FromEuler(0, 0, angle);
  Engine::RectOf(*_picture).SetAnchoredPosition({0, MIDDLE + float(14 * std::sin(1.7 * time))});
}

Engine::Routine RewardView::Open() {
  return Animate(0.55f, Easing::QuadEaseIn, [this](float progress) {
    _trembling = progress;
    const float size = 1 + 0.18f * progress;
    _picture->Owner().LocalScale = {size, size, 1};
  });
}

void RewardView::Cheer() {
  if (_turns > 0) _confetti->Throw();
}

Engine::Routine RewardView::Appear(std::function<bool()> isHurried) {
  Tween<float> growth(0.35f + 0.25f * float(_turns), 0, 1, &Between, &Easing::BackEaseOut);
  growth.OnUpdate.Add([this](float share, float progress) {
    const float turned = std::cos(float(_turns) * std::numbers::pi_v<float> * (1 - progress));
    Owner().LocalScale = {share, share, 1};
    for (Engine::SceneObject* const part : {&_picture->Owner(), &_figure->Owner()})
      part->LocalScale = {std::abs(turned), 1, 1};
  });
  while (growth.Play(GetWorld().Clock.Delta())) {
    if (isHurried()) growth.Seek(1);
    co_await Engine::NextFrame();
  }
}

void RewardView::ShowDnaBar(int64_t amount, int64_t needed) {
  const bool isGrown = _creature->IsMaxLevel();
  _dnaBar->SetNormalisedValue(isGrown ? 1 : float(amount) / float(needed));
  const std::string shown = TextOfNumber(amount);
  Say(_dnaProgress, isGrown ? Localize("IDS_RATIO_MAX", {shown}) : shown + "/" + TextOfNumber(needed));
}

Engine::Routine RewardView::CountDna(int64_t from, int64_t to, std::function<bool()> isHurried) {
  if (!_creature) co_return;
  const int64_t needed = std::max<int64_t>(_creature->GetCurrentNextMaxDnaAmount(), 1);
  _dnaBar->Owner().SetActive(true);
  Tween<int64_t> count(0.8f, from, to, &Interpolation::Interpolate, &Easing::QuartEaseOut);
  count.OnUpdate.Add([this, needed](int64_t amount, float) { ShowDnaBar(amount, needed); });
  while (count.Play(GetWorld().Clock.Delta())) {
    if (isHurried()) count.Seek(1);
    co_await Engine::NextFrame();
  }
}

void RewardView::Celebrate() {
  _light->Colour = GOLD;
  _confetti->Throw();
  _figure->Do("LevelUp");
}

Engine::Routine RewardView::FlyTo(Vector3 target) {
  for (const auto& text : {_title, _rarity, _quantity, _dnaProgress}) Say(text, "");
  _warning->SetText("");
  _dnaBar->Owner().SetActive(false);
  _light->Owner().SetActive(false);
  const Vector3 start = Owner().Position(), scale = Owner().LocalScale;
  Tween<float> flight(0.5f, 0, 1, &Between, &Easing::BackEaseIn);
  flight.OnUpdate.Add([=, this](float share, float) {
    Owner().SetPosition(Interpolation::Interpolate(start, target, share));
    Owner().LocalScale = scale * (1 - share);
  });
  while (flight.Play(GetWorld().Clock.Delta())) co_await Engine::NextFrame();
}

}  // namespace Zal
