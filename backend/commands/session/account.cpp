// The player's account: what is told of it, which features have opened for him, and what developers change.
#include "backend/accounts/beginning.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "backend/player/ftue.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/player/unlocks.h"
#include "commands/account/account_commands.h"
#include "commands/account/developer_commands.h"
#include "commands/account/unlock_commands.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/features/unlockable_data.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Accounts

// His coins and gems are told only to himself, also while he plays with another account.
Ptr<AccountDetails> Describe(Account& player, bool isOwn) {
  auto details = New<AccountDetails>();
  details->LastLoginDate = player.Get<Login>().LastLogin;
  details->PlayerLvl = player.Get<Status>().Level;
  details->DinoAmount = static_cast<int32_t>(player.Get<Creatures>().Owned.size());
  if (isOwn) {
    details->HardCash = player.Get<Resources>().Of(SorvelResourceType::Hardcash);
    details->SoftCash = player.Get<Resources>().Of(SorvelResourceType::Softcash);
  }
  details->CustomerKey = "F" + std::to_string(player.Id);
  return details;
}

void TellAccounts(Session& session, const GetAccountInfo_Request& request, GetAccountInfo_Response& answer) {
  for (const int64_t id : request.AccountIds) {
    if (const auto account = session.World->FindAccount(id))
      answer.AccountDetails.push_back(
          Describe(*account, id == session.Player->Id || session.OtherAccounts.contains(id)));
  }
}

void TellTitles(Session& session, const GetPlayerTitle_Request& request, GetPlayerTitle_Response& answer) {
  for (const int64_t id : request.AccountIds) {
    const auto account = session.World->FindAccount(id);
    if (!account) continue;
    answer.Profiles.emplace_back();
    answer.Profiles.back().AccountId = id;
    answer.Profiles.back().Title = account->Get<Status>().Title;
  }
}

// Numbers below 1 take the title off.
void WearTitle(Session& session, const SetPlayerTitle_Request& request, SetPlayerTitle_Response& answer) {
  Status& status = session.Player->Get<Status>();
  const auto owns = [&](const std::string& guid) {
    const auto title = DataLink<PlayerTitleData>(guid).GetNoWarning();
    return title && title->TitleIndex == request.Title;
  };
  if (request.Title > 0 && std::ranges::none_of(session.Player->Get<Collectibles>().All(), owns))
    throw Refused(CommandResults::COLLECTIBLE_NOT_OWNED);
  status.Title = request.Title;
  answer.PlayerStatus = New<PlayerStatus>(status);
}

// --- Features

// As clients read it.
GameServerMap SaveOf(const Unlocks& unlocks) {
  auto features = New<GameServerMap>();
  for (const auto& [feature, time] : unlocks.Times) (*features)[feature] = time;
  return {{GetUnlockSave_Response::UNLOCK_SAVE, features}};
}

// At his level, at the end of the tutorial, or when that leads him there.
bool CanOpen(Account& player, const UnlockableListItem& item, int32_t level) {
  const auto feature = item.Data.GetNoWarning();
  if (!feature) return false;
  return level >= feature->RequiredLevel || (feature->IsUnlockedAtFTUEEnd && player.Get<Ftue>().IsComplete) ||
         DoesTutorialOpen(player, item.FeatureUnlocked);
}

void Open(Session& session, const SetUnlockable_Request& request, SetUnlockable_Response& answer) {
  const auto configuration = GetConfiguration<UnlockableConfiguration>();
  const auto feature = UnlockableOf(request.UnlockableId);
  if (!feature || !configuration) throw Refused(CommandResults::INVALID);
  const auto& items = configuration->GetUnlockableListItems();
  const auto item = std::ranges::find(items, *feature, &UnlockableListItem::FeatureUnlocked);
  if (item == items.end()) throw Refused(CommandResults::INVALID);
  if (!session.World->IsForDevelopers &&
      !CanOpen(*session.Player, **item, session.Player->Get<Status>().Level))
    throw Refused(CommandResults::NOT_ENOUGH_LEVEL);
  Unlocks& unlocks = session.Player->Get<Unlocks>();
  unlocks.Times.try_emplace(request.UnlockableId, session.World->Clock.Time());
  answer.UnlockableId = request.UnlockableId;
  answer.UnlockSave = SaveOf(unlocks);
}

// Who has played for long has seen them open.
void OpenForGrownPlayer(Account& player, const Beginning& beginning) {
  const auto configuration = GetConfiguration<UnlockableConfiguration>();
  if (beginning.Level == 1 || !configuration) return;
  for (const auto& item : configuration->GetUnlockableListItems()) {
    if (CanOpen(player, *item, beginning.Level))
      player.Get<Unlocks>().Times[NameOf(item->FeatureUnlocked)] = player.World.Clock.Time();
  }
}

// --- Developers

void SetLevel(Session& session, const SetPlayerLevel_Request& request, SetPlayerLevel_Response& answer) {
  RequireDeveloper(session);
  if (request.Level < 1) throw Refused(CommandResults::INVALID);
  session.Player->Get<Status>().SetLevel(Checked(request.Level));
  answer.PlayerStatus = New<PlayerStatus>(session.Player->Get<Status>());
}

void SetTrophies(Session& session, const SetTrophies_Request& request, SetTrophies_Response& answer) {
  RequireDeveloper(session);
  Status& status = session.Player->Get<Status>();
  status.Trophies = Checked(request.Trophies);
  status.HighestTrophies = std::max(status.Trophies, Checked(request.HighestTrophies));
  answer.PlayerStatus = New<PlayerStatus>(status);
}

void SetScore(Session& session, const SetMatchmakingScore_Request& request,
              SetMatchmakingScore_Response& answer) {
  RequireDeveloper(session);
  session.Player->Get<Status>().MatchmakingScore = Checked(request.MatchmakingScore);
  answer.PlayerStatus = New<PlayerStatus>(session.Player->Get<Status>());
}

void TogglePvp(Session& session, const ToggleUnlockPvp_Request& request, ToggleUnlockPvp_Response& answer) {
  RequireDeveloper(session);
  auto& times = session.Player->Get<Unlocks>().Times;
  times.erase(NameOf(Unlockable::Pvp));
  if (request.UnlockPvp) times[NameOf(Unlockable::Pvp)] = session.World->Clock.Time();
  answer.UnlockPvp = request.UnlockPvp;
}

// The login stays, and with it the account.
void ForgetPlayer(Account& player, const ProfileReset&) {
  player.Forget<Status, Resources, Creatures, Collectibles, Unlocks>();
}

void ResetProfile(Session& session, const ResetProfile_Request&, ResetProfile_Response&) {
  RequireDeveloper(session);
  session.Player->Did(ProfileReset());
  Begin(*session.Player, session.World->NewPlayers);
}

}  // namespace

const Area ACCOUNT([](CommandTable& commands) {
  commands.Add<GetAccountInfo_Request>(&TellAccounts);
  commands.Add<GetPlayerTitle_Request>(&TellTitles);
  commands.Add<SetPlayerTitle_Request>(&WearTitle);
  commands.Add<GetUnlockSave_Request>(
      [](Session& session, const GetUnlockSave_Request&, GetUnlockSave_Response& answer) {
        answer.UnlockSave = SaveOf(session.Player->Get<Unlocks>());
      });
  commands.Add<SetUnlockable_Request>(&Open);

  commands.Add<SetPlayerLevel_Request>(&SetLevel);
  commands.Add<SetTrophies_Request>(&SetTrophies);
  commands.Add<SetMatchmakingScore_Request>(&SetScore);
  commands.Add<ToggleUnlockPvp_Request>(&TogglePvp);
  commands.Add<ResetProfile_Request>(&ResetProfile);
});

const Area ACCOUNT_DEEDS([](Deeds& deeds) {
  deeds.On<Beginning>(&OpenForGrownPlayer);
  deeds.On<ProfileReset>(&ForgetPlayer);
});

}  // namespace Backend
