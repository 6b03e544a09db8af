#include "features/sanctuaries/interface/sanctuary_carring_view_controller.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "commands/rewards/resource_rewards.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/fonts/font_styles.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "engine/core/contains.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"
#include "session/time/time_util.h"
#include "social/gamer_id_provider.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr CaringType KINDS[] = {CaringType::Food, CaringType::Play, CaringType::Interaction};
// Where rewards begin their flight above a button: over all that stands there, and not over one another.
constexpr float DNA_HEIGHT = 310, POINTS_HEIGHT = 570;

std::string KeyOfLastLimit() { return OwnKey("sanctuary_last_limit_carring_time"); }

// Analytics want to know of care that has raised the sanctuary.
void TrackLevel(int64_t gained) {
  const Ptr<SanctuaryObject>& visited = SanctuaryManager::Instance().SanctuaryInVisit;
  const auto levels = DataManager::Instance().Data.SanctuaryLevel.Get();
  if (!visited || !levels) return;
  const int64_t points = visited->SanctuaryPoints;
  if (levels->GetLevelFromPoints(points) > levels->GetLevelFromPoints(points - gained))
    EventDelegate::FireSanctuaryTrackingEvolve(visited, gained);
}

std::vector<CaringType> LikedBy(const Ptr<CreatureStaticData>& species) {
  const auto habits = species ? species->SanctuaryCreature() : nullptr;
  return habits ? habits->GetHighestCaringPreference() : std::vector<CaringType>();
}

void Toast(const char* key) { ToasterNotificationCenter::Instance().Post(key); }

}  // namespace

void SanctuaryCarringViewController::Describe(Engine::Fields& fields) {
  fields("_ground", _ground, Engine::OnSameObject{});
  fields("_creatureName", _creatureName);
  fields("_levelText", _levelText);
  fields("_owner", _owner);
  fields("_ownerTitle", _ownerTitle);
  fields("_ownerIcon", _ownerIcon);
  fields("_creatureResetTimer", _creatureResetTimer);
  fields("_levelUpButton", _levelUpButton);
  fields("_yourCreatureText", _yourCreatureText);
  fields("_yourCreatureBar", _yourCreatureBar);
  fields("_caringButtons", _caringButtons, Engine::Count{3});
  fields("_shortReward", _shortReward);
}

void SanctuaryCarringViewController::ArrangeTemplate() {
  _ground->MakeInvisible();
  PutAt(_creatureName->Owner(), {0.5f, 1}, {0, -270}, {900, 80});
  PutAt(_levelText->Owner(), {0.5f, 1}, {0, -335}, {900, 60});
  PutAt(_owner->Owner(), {0.5f, 1}, {0, -385}, {900, 50});
  PutAt(_ownerIcon->Owner(), {0, 1}, {84, -385}, {110, 110});
  PutAt(_ownerTitle->Owner(), {0.5f, 1}, {0, -427}, {900, 44});
  PutAt(_creatureResetTimer->Owner(), {0.5f, 1}, {0, -480}, {360, 60});
  PutAt(_levelUpButton->Owner(), {1, 1}, {-100, -335}, {110, 110});
  PutAt(_yourCreatureText->Owner(), {0.5f, 0}, {0, 376}, {900, 50});
  PutAt(_yourCreatureBar->Owner(), {0.5f, 0}, {0, 294}, {196, 36});
  _yourCreatureBar->Owner().LocalScale = {1.6f, 1.6f, 1};  // made for cards, where it has this size
  for (size_t i = 0; i < _caringButtons.size(); i++) {
    using Button = SanctuaryCaringButtonController;
    PutAt(_caringButtons[i]->Owner(), {0.5f, 0}, {(float(i) - 1) * (Button::WIDTH + 24), 145},
          {Button::WIDTH, Button::HEIGHT});
  }
  StyleLabel(*_creatureName, 60, Engine::TextAlignment::Centre);
  StyleLabel(*_levelText, 42, Engine::TextAlignment::Centre);
  StyleLabel(*_owner, 34, Engine::TextAlignment::Centre);
  StyleLabel(*_ownerTitle, 30, Engine::TextAlignment::Centre);
  // Their letters have edges, since they stand before trees and snow.
  for (const auto& text : {_creatureName, _owner, _ownerTitle})
    GetWorld().Get<FontStyles>().Apply(*text, FontStyles::TITLE);
  StyleLabel(*_yourCreatureText, 34, Engine::TextAlignment::Centre);
}

void SanctuaryCarringViewController::OnEnabled() {
  using Self = SanctuaryCarringViewController;
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  if (settings) _buttonCooldownTimerDuration = settings->CaringButtonCooldownTimerDuration;
  for (size_t i = 0; i < _caringButtons.size(); i++) {
    _caringButtons[i]->SetKind(KINDS[i]);
    _listeners.Add(_caringButtons[i]->Clicked, this, &Self::OnCarringButtonClicked);
  }
  SetLabel(*_levelUpButton, "<sprite=star>");
  _listeners.Add(_levelUpButton->Clicked, [this] {
    if (_dinoPoint) _dinoPoint->LevelUp();
  });
  _listeners.Add(_creatureResetTimer->Callback, this, &Self::OnCreatureLeft);
  _listeners.Add(EventDelegate::MissedRewardBatchUpdateCompletedCompletedEvent, this, &Self::ShowButtons);
  _listeners.Add(EventDelegate::RequestSelectedSanctuaryCreature,
                 [this] { EventDelegate::FireNotifySelectedSanctuaryCreature(_dinoPoint); });
  _listeners.Add(EventDelegate::SanctuaryCareSucceededEvent, this, &Self::OnCareSucceeded);
  _listeners.Add(EventDelegate::SanctuaryCareFailedEvent, [this] {
    Toast("IDS_SANCTUARY_CARE_FAILED");
    if (SanctuaryLevel) SanctuaryLevel->WaitingForPointsAnimation = false;
  });
  _listeners.Add(EventDelegate::SanctuaryReceivedCareRewardEvent,
                 [this](int32_t resourceId, const std::vector<Ptr<Reward>>& rewards, int64_t points, int64_t,
                        bool hasActionsLeft) { OnCareReward(resourceId, rewards, points, hasActionsLeft); });
  ShowButtons();
}

// --- The creature

void SanctuaryCarringViewController::SetDinoPoint(const Engine::Ref<SanctuaryDinoPointController>& point) {
  _dinoPoint = point;
  const Ptr<SanctuaryDinoObject> dino = point->GetSanctuaryDinoObject();
  const Ptr<CreatureStaticData> species = point->GetCreature();
  if (!dino || !species) return;
  _creatureName->SetText(Localize(species->LocalizedKeyName));
  _creatureName->Colour = Engine::Lerp(species->Rarity()->TextColor.WithAlpha(1), Engine::Colour(), 0.4f);
  _levelText->SetText(Localize("IDS_LEVEL_DYNAMIC", {dino->CreatureLevel}));
  ShowOwner(dino->CreatureOwnerId).Forget();
  _creatureResetTimer->NetTimer.SetEndTimestamp(dino->GetReleaseTime() * 1000);
  _creatureResetTimer->StartTimer();
  const std::vector<CaringType> liked = LikedBy(species);
  for (const auto& button : _caringButtons) {
    button->Dino = dino;
    button->SetPreferred(Engine::Contains(liked, button->Kind()));
  }
  RefreshYourCreature();
}

Engine::Task<> SanctuaryCarringViewController::ShowOwner(int64_t account) {
  _owner->SetText("");
  _ownerTitle->SetText("");
  _ownerIcon->Owner().SetActive(false);
  const Engine::Ref<SanctuaryCarringViewController> self(*this);
  GetPlayerTitle_Request request;
  request.AccountIds = {account};
  const auto titled = Ask(request);
  titled.WhenDone([self, titled] {
    if (self && titled.Result()) self->ShowTitle(titled.Result()->Profiles);
  });
  const Engine::Ref<SanctuaryDinoPointController> point = _dinoPoint;
  GamerInfos known = GamerIdProvider::Instance().GetMyGamerInfo();
  if (!known.contains(account)) {
    known = co_await GamerIdProvider::Instance().GetGamerIds(std::vector<int64_t>(1, account));
  }
  if (!self || self->_dinoPoint != point || !known.contains(account)) co_return;
  const GamerInfo& owner = known.at(account);
  self->_owner->SetText(GamerIdProvider::GetPseudoFromGamerId(owner.GamerId));
  self->_ownerIcon->Owner().SetActive(true);
  ShowPlayerBadge(*self->_ownerIcon, owner.IconId, account);
}

// By now, he may look at somebody else's.
void SanctuaryCarringViewController::ShowTitle(const std::vector<PlayerTitleInfo>& known) {
  const Ptr<SanctuaryDinoObject> dino = _dinoPoint ? _dinoPoint->GetSanctuaryDinoObject() : nullptr;
  for (const PlayerTitleInfo& info : known) {
    if (!dino || info.AccountId != dino->CreatureOwnerId || info.Title <= 0) continue;
    const auto title = DataManager::Instance().GetPlayerTitleDataFromTitleIndex(info.Title);
    if (title) _ownerTitle->SetText(Localize(title->Loc));
  }
}

void SanctuaryCarringViewController::RefreshYourCreature() {
  const Ptr<CreatureStaticData> species = _dinoPoint ? _dinoPoint->GetCreature() : nullptr;
  const Ptr<Creature> own = species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
  _yourCreatureText->SetText(Localize(own ? "IDS_YOUR_CREATURE" : "IDS_CREATURE_UNDISCOVERED"));
  _yourCreatureBar->Init(own);
}

void SanctuaryCarringViewController::OnCreatureLeft() {
  _creatureResetTimer->StopTimer();
  Toast("IDS_SANCTUARY_CREATURE_HAS_LEFT");
  if (_dinoPoint) _dinoPoint->DestroyDino();
  EventDelegate::FireInEnclosureView();
}

// --- Care

void SanctuaryCarringViewController::ShowButtons() {
  const auto left = float(_cooldown.GetTimeRemaining(TimeUnit::Millisecond));
  _isWaiting = left > 0;
  for (const auto& button : _caringButtons)
    button->ShowWaiting(_isWaiting ? left / (float(_buttonCooldownTimerDuration) * 1000) : 0);
}

void SanctuaryCarringViewController::OnFrame() {
  if (_isWaiting) ShowButtons();
}

void SanctuaryCarringViewController::OnCarringButtonClicked(CaringType kind) {
  if (SanctuaryManager::Instance().IsRequestingStorage()) return Toast("IDS_ERROR_SERVERRESPONSE");
  if (ResourceManager::Instance().GetCurrencyAmount(CaringRules::ResourceOf(kind)) < 1) return;
  _cooldown.SetEndIn(_buttonCooldownTimerDuration, TimeUnit::Second);
  ShowButtons();
  if (SanctuaryLevel) SanctuaryLevel->WaitingForPointsAnimation = true;
  EventDelegate::FireGiveCareCreatureInSanctuary(
      static_cast<SorvelResourceType>(CaringRules::ResourceOf(kind)), 1);
}

void SanctuaryCarringViewController::OnCareSucceeded(int32_t resourceId) {
  if (!_dinoPoint) return;
  const CaringType kind = CaringRules::KindOf(resourceId);
  const bool isLiked = Engine::Contains(LikedBy(_dinoPoint->GetCreature()), kind);
  const auto sound = [isLiked](const char* clip) {
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(isLiked ? "Sfx_Care_Liked" : clip));
  };
  switch (kind) {
    case CaringType::Food:
      sound("Sfx_Care_Food");
      return _dinoPoint->Eat();
    case CaringType::Play:
      sound("Sfx_Care_Play");
      return _dinoPoint->Play();
    case CaringType::Interaction:
      sound("Sfx_Care_Interaction");
      return _dinoPoint->Interact();
    default:
      return;
  }
}

Engine::Ref<RewardCaringShortController> SanctuaryCarringViewController::FlyUp(
    const std::string& text, int32_t resourceId, float height, const Engine::Component& target,
    std::function<void()> end) {
  for (const auto& button : _caringButtons) {
    if (CaringRules::ResourceOf(button->Kind()) != resourceId) continue;
    RewardCaringShortController& reward = Engine::Instantiate(_shortReward, &Owner());
    reward.Fly(text, button->Owner().Position() + Engine::Vector3(0, height, 0), target.Owner().Position(),
               std::move(end));
    return reward;
  }
  return nullptr;
}

void SanctuaryCarringViewController::OnCareReward(int32_t resourceId, const std::vector<Ptr<Reward>>& rewards,
                                                  int64_t points, bool hasActionsLeft) {
  ShowButtons();
  TrackLevel(points);
  const Engine::Ref<SanctuaryLevelController> level = SanctuaryLevel;
  if (level) {
    FlyUp("<sprite=creatures> +" + std::to_string(points), resourceId, POINTS_HEIGHT, *level, [level] {
      const auto& visited = SanctuaryManager::Instance().SanctuaryInVisit;
      if (!level || !visited) return;
      level->WaitingForPointsAnimation = false;
      level->InitSanctuaryLevel(visited->SanctuaryPoints, visited->IsActive(), true);
    });
  }
  const Engine::Ref<SanctuaryCarringViewController> self(*this);
  for (const Ptr<Reward>& reward : rewards) {
    if (!reward.As<RewardDna>()) continue;
    const int64_t gained = reward->GetRewardAmount();
    const auto card = FlyUp("<sprite=3> +" + std::to_string(gained), resourceId, DNA_HEIGHT,
                            *_yourCreatureBar, [self, gained] {
                              if (self) self->FillDnaBar(gained);
                            });
    if (card && _dinoPoint) card->ShowCreature(_dinoPoint->GetCreature());
  }
  if (!hasActionsLeft) WarnThatNothingIsLeft();
}

// The player has the DNA already.
void SanctuaryCarringViewController::FillDnaBar(int64_t gained) const {
  const Ptr<CreatureStaticData> species = _dinoPoint ? _dinoPoint->GetCreature() : nullptr;
  const Ptr<Creature> own = species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
  if (!own) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(DnaBarParameters::START,
                       static_cast<int32_t>(std::max<int64_t>(own->Dna - gained, 0)));
  parameters->addParam(DnaBarParameters::END, static_cast<int32_t>(own->Dna));
  parameters->addParam(DnaBarParameters::MAX, static_cast<int32_t>(own->GetCurrentNextMaxDnaAmount()));
  EventDelegate::OnStartLerpUp(parameters);
}

// Counts from the first time that it happened.
void SanctuaryCarringViewController::WarnThatNothingIsLeft() {
  const auto limits = DataManager::Instance().Data.CaringDiminishingValuesConfig.Get();
  const int64_t refill = limits ? limits->RefillTimeInMinutes * Orvex::SECONDS_PER_MINUTE : 0;
  const int64_t now = NetworkTimer::GetServerTime() / 1000;
  LocalDataManager& prefs = LocalDataManager::Instance();
  int64_t since = prefs.LoadIntEntry(KeyOfLastLimit(), -1);
  if (since == -1 || since + refill < now) {
    since = now;
    prefs.SaveSingleEntry(KeyOfLastLimit(), static_cast<int32_t>(now));
  }
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_SANCTUARY_WARNING_NO_MORE_CARE_ACTIONS_LEFT",
               {TimeUtil::GetTimerText(static_cast<int32_t>(std::max<int64_t>(since + refill - now, 0)),
                                       TimeUnit::Second)}));
}

}  // namespace Zal
