#include "features/players/player_details.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "events/alliance_events.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/friend_events.h"
#include "events/player_events.h"
#include "events/settings_events.h"
#include "session/player/player_save.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance/guild_role_text.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/names/popup_choose_picture.h"
#include "social/names/popup_choose_title.h"
#include "social/names/popup_rename_confirmation.h"
#include "store/subscription/subscription_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

constexpr float WIDTH = 900, HEIGHT = 1100, EDGE = 20, PICTURE = 230, LEFT = EDGE + PICTURE + 24, GUILD = 110;

}  // namespace

void PlayerDetails::Describe(Engine::Fields& fields) {
  fields("_pictureButton", _pictureButton);
  fields("_picture", _picture);
  fields("_playerName", _playerName);
  fields("_levelLine", _levelLine);
  fields("_experienceLine", _experienceLine);
  fields("_renameButton", _renameButton);
  fields("_titleButton", _titleButton);
  fields("_guildIcon", _guildIcon);
  fields("_guildButton", _guildButton);
  fields("_team", _team);
  fields("_badges", _badges);
  fields("_droneLine", _droneLine);
}

void PlayerDetails::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PlaceFromTop(*_pictureButton, EDGE, EDGE, {PICTURE, PICTURE});
  PlaceFromTop(*_picture, EDGE, EDGE, {PICTURE, PICTURE});
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  // Only its pencil is seen, on the picture.
  _pictureButton->Owner().Add<Engine::Image>().SetAlpha(0);
  _pictureButton->Owner().SetSiblingIndex(_picture->Owner().SiblingIndex());
  const auto addMark = [this](const char* name, const char* sprite, float side) -> Engine::Image& {
    auto& mark = _pictureButton->Owner().AddChild(name).Add<Engine::Image>();
    mark.Sprite = Engine::New<Engine::Sprite>(sprite);
    mark.IsRaycastTarget = false;
    PlacePart(mark, {PICTURE - 36 - side / 2, 36 - side / 2, side, side});
    return mark;
  };
  addMark("Ground", "emblem_dot", 72).Colour = Engine::Hex(0x2F7FE0);
  addMark("Pencil", "edit", 40);
  const float width = WIDTH - LEFT - EDGE;
  PlaceFromTop(*_playerName, LEFT, EDGE, {width, 60});
  PlaceFromTop(*_levelLine, LEFT, EDGE + 62, {width, 46});
  PlaceFromTop(*_experienceLine, LEFT, EDGE + 104, {width, 40});
  StyleLabel(*_playerName, 48, Engine::TextAlignment::Left);
  StyleLabel(*_levelLine, 34, Engine::TextAlignment::Left);
  StyleLabel(*_experienceLine, 28, Engine::TextAlignment::Left);
  PlaceFromTop(*_renameButton, LEFT, EDGE + 148, {width / 2 - 8, 82});
  PlaceFromTop(*_titleButton, LEFT + width / 2 + 8, EDGE + 148, {width / 2 - 8, 82});
  PlaceFromTop(*_guildIcon, EDGE, 272, {GUILD, GUILD});
  TeamCard::Arrange(*_team);
  BadgeCell::Arrange(*_badges);
  PlaceFromTop(Engine::RectOf(*_team), 0, 410, {WIDTH, 490});
  PlaceFromTop(Engine::RectOf(*_badges), 0, 930, {WIDTH, 120});
  PlaceFromTop(*_droneLine, EDGE, 1050, {WIDTH - 2 * EDGE, 44});
  StyleLabel(*_droneLine, 28, Engine::TextAlignment::Centre);
}

void PlayerDetails::OnEnabled() {
  SetLabel(*_renameButton, Localize("IDS_PROFILE_RENAME"));
  const auto open = [this](const Engine::Ref<Engine::Button>& button, std::string_view popup) {
    _listeners.Add(button->Clicked, [popup] { PopupManager::Instance().Show(popup); });
  };
  _listeners.Add(_pictureButton->Clicked, [] { PopupChoosePicture::Open(PictureTab::Badges); });
  open(_titleButton, PopupChooseTitle::POPUP_ID);
  open(_renameButton, PopupRenameConfirmation::POPUP_ID);
  _listeners.Add(_guildButton->Clicked, [] {
    const GuildProvider& guild = GuildProvider::Instance();
    if (guild.HasGuild()) return PopupGuildProfile::Open(guild.GuildId());
    EventDelegate::OnClosePlayerInfo();
    EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
  });
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &PlayerDetails::ShowName);
  _listeners.Add(EventDelegate::PlayerTitleChangedEvent, this, &PlayerDetails::ShowTitle);
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &PlayerDetails::ShowGuild);
  _listeners.Add(EventDelegate::ReloadRosterEvent, this, &PlayerDetails::ShowTeam);
  _listeners.Add(EventDelegate::SkinChange, [this](const auto&...) { ShowTeam(); });
  ShowName();
  ShowTitle();
  ShowLevel();
  ShowGuild();
  ShowTeam();
}

// Nobody changes a name that is still being looked at.
void PlayerDetails::ShowName() {
  const GamerIdProvider& names = GamerIdProvider::Instance();
  const GamerInfo me = names.MyGamerInfo();
  const bool isPending = names.MyNameState() == GamerIdProvider::NameState::PendingValidation;
  const std::string tag =
      isPending ? Localize("IDS_PROFILE_NAME_PENDING") : GamerIdProvider::GetTagFromGamerId(me.GamerId);
  const char* const mark = SubscriptionManager::IsSubscribed() ? "<sprite=vip> " : "";
  _playerName->SetText(mark + GamerIdProvider::GetPseudoFromGamerId(me.GamerId) + " <size=60%>" + tag +
                       "</size>");
  ShowPlayerBadge(*_picture, me.IconId, RunningGame::Current().AccountId());
  _renameButton->Owner().SetActive(names.RemainingChanges() > 0 && !RunningGame::Current().IsChild());
  _renameButton->SetInteractable(!isPending);
}

void PlayerDetails::ShowTitle() {
  const int32_t worn = PlayerSave::Instance().PlayerStatus->Title;
  const auto title = worn > 0 ? DataManager::Instance().GetPlayerTitleDataFromTitleIndex(worn) : nullptr;
  SetLabel(*_titleButton, Localize(title ? title->Loc : "IDS_DPGTITLE_NONE"));
}

void PlayerDetails::ShowLevel() {
  const auto& status = *PlayerSave::Instance().PlayerStatus;
  const LeaderboardEntry season = LeaderboardProvider::GetSeasonalEntry(RunningGame::Current().AccountId());
  _levelLine->SetText(Localize("IDS_PROFILE_LEVEL", {status.Level}) + "   " +
                      std::string(SpriteConstant::SPRITE_7_TROPHY) + " " + TextOfNumber(status.Trophies) +
                      (season.IsRanked() ? "   " + Localize("IDS_PROFILE_RANK", {season.Rank}) : ""));
  _experienceLine->SetText(
      status.ExperienceToNextLevel > 0
          ? Localize("IDS_PROFILE_EXPERIENCE",
                     {TextOfNumber(status.Experience), TextOfNumber(status.ExperienceToNextLevel)})
          : Localize("IDS_PROFILE_MAX_LEVEL"));
  for (const auto& [_, rarity] : GetTable<RarityStaticData>()) {
    const auto drone = rarity->DevName == "Common" ? rarity->DroneData.GetNoWarning() : nullptr;
    if (drone) _droneLine->SetText(Localize("IDS_PROFILE_DRONE", {drone->CentreDna(), drone->DnaCap()}));
  }
}

void PlayerDetails::ShowGuild() {
  const GuildProvider& guild = GuildProvider::Instance();
  _guildIcon->Owner().SetActive(guild.HasGuild());
  if (guild.HasGuild()) _guildIcon->Show(guild.IconId());
  const float left = guild.HasGuild() ? EDGE + GUILD + 20 : EDGE;
  PlaceFromTop(*_guildButton, left, 282, {WIDTH - left - EDGE, 90});
  SetLabel(*_guildButton, guild.HasGuild() ? GuildName(guild.Alias()) + " · " + GuildRoleText(guild.OwnRole())
                                           : Localize("IDS_PROFILE_FIND_GUILD"));
}

// With his latest badges, as others see them.
void PlayerDetails::ShowTeam() {
  constexpr size_t MOST_BADGES = 6;
  _cards.Show(PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP), &TeamCard::Fill);
  std::vector<int32_t> badges;
  for (const auto& badge : OwnBadges())
    if (!badge->IsUnlockAutomatically && badges.size() < MOST_BADGES) badges.push_back(badge->IconIndex);
  _badgeCells.Show(badges, &BadgeCell::Fill);
}

}  // namespace Zal
