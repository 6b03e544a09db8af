// The names of players, and how they choose them.
#include <algorithm>

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/login.h"
#include "backend/framework/refused.h"
#include "backend/framework/service_table.h"
#include "backend/framework/session.h"
#include "backend/names/gamer_name.h"
#include "backend/player/collectibles.h"
#include "backend/player/social_resources.h"
#include "commands/social/social_resource_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "net/services/gamer_ids.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// The order of these tests matters. A waiting request hides whatever came before it, and a refusal
// hides an older name that still holds: a player with a valid name whose next one was turned down
// reads Refused, not Validated.
GetGamerIdResponse::State StateOf(const GamerName& name) {
  using State = GetGamerIdResponse::State;
  if (!name.Requested.empty()) return State::PendingValidation;
  if (name.IsRefused) return State::Refused;
  return name.GamerId.empty() ? State::NotFound : State::Validated;
}

void TellOwnName(Account& player, const NoBody&, GetGamerIdResponse& answer) {
  GamerName& name = player.Get<GamerName>();
  // This may settle a waiting name, so it comes before the state, the changes left and the name
  // are read. Done later, the answer would mix what was with what is.
  name.LookAtRequested(player);
  answer.Status = StateOf(name);
  answer.RemainingChanges = name.ChangesLeft;
  const Zal::GamerInfo info = GamerInfoOf(player);
  answer.ValidatedGamerId = info.GamerId;
  answer.IconId = info.IconId;
}

void TellNames(Account& player, const GetGamerIdsBody& body, GetGamerIdsResponse& answer) {
  if (body.AccountIds.size() > GetGamerIdsBody::MOST)
    throw Engine::FormatError("Too many names are asked for.");
  for (const int64_t id : body.AccountIds) {
    // The companions have theirs before they begin to play.
    if (!IsCompanion(id) && !player.World.FindAccount(id)) continue;
    const Zal::GamerInfo info = GamerInfoOf(Account(player.World, id));
    answer.List.push_back({info.GamerId, id, static_cast<int32_t>(info.IconId)});
  }
}

// Legacy pictures pass before the collection is searched. A collected badge without a record
// simply doesn't match.
bool OwnsPicture(Account& player, int32_t iconId) {
  const auto picture = Zal::DataManager::Instance().GetPlayerBadgeDataFromIconIndex(iconId);
  if (picture && picture->IsLegacyIcon) return true;  // everybody's
  return std::ranges::any_of(player.Get<Collectibles>().All(), [iconId](const std::string& guid) {
    const auto badge = Zal::DataLink<Zal::PlayerBadgeData>(guid).GetNoWarning();
    return badge && badge->IconIndex == iconId;
  });
}

void ChangePicture(Account& player, const ChangeGamerIdIconIdBody& body,
                   ChangeGamerIdIconIdResponse& answer) {
  if (!OwnsPicture(player, body.IconId)) return;
  player.Get<GamerName>().IconId = body.IconId;
  answer.Result = ChangeGamerIdIconIdResponse::State::Updated;
}

// The first name costs nothing, and children keep it. Each further one uses up a right.
void ChangeName(Account& player, const ChangeGamerIdBody& body, ChangeGamerIdResponse& answer) {
  using State = ChangeGamerIdResponse::State;
  ValidateAlias(body);
  GamerName& name = player.Get<GamerName>();
  SocialResources& rights = player.Get<SocialResources>();
  const bool isFirst = name.GamerId.empty();
  // The branches that turn him down with a result leave this name in the answer; a request that is
  // taken replaces it with the new one.
  answer.GamerId = GamerInfoOf(player).GamerId;
  // Use takes a right in the very test, so a waiting change, a lack of changes and a child's kept
  // name must all end the chain before it. Request comes last, when the right is already paid.
  if (!name.Requested.empty()) {
    answer.Result = State::OtherChangePending;
  } else if (name.ChangesLeft < 1 || (IsChild(player) && !name.GamerId.empty())) {
    answer.Result = State::TooManyChanges;
  } else if (!isFirst && !rights.Use(Zal::SocialResource::RENAME)) {
    throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
  } else if (!name.Request(player, body.Alias)) {
    // Only what Use took goes back; a first name took nothing.
    if (!isFirst) rights.GiveBack(Zal::SocialResource::RENAME);
    answer.Result = State::Burnt;
  } else {
    // A picture that he doesn't own is ignored, and the name still goes through.
    if (body.IconId && OwnsPicture(player, *body.IconId)) name.IconId = *body.IconId;
    answer.Result = isFirst ? State::Created : State::Updated;
    answer.GamerId = name.Requested;
  }
}

void TellChange(Account& player, const NoBody&, GetGamerIdChangeStateResponse& answer) {
  GamerName& name = player.Get<GamerName>();
  name.LookAtRequested(player);
  answer.Status = StateOf(name);
}

// --- Names that offend

// For those who look at names; the newest are last.
struct NameReports {
  static constexpr const char* KIND = "name-reports";
  static constexpr size_t MOST = 1000;
  struct Report {
    void Describe(Engine::Fields& fields) {
      fields("offender", Offender);
      fields("name", Name);
      fields("category", Category);
      fields("text", Text);
      fields("account", Account);
    }
    int64_t Offender = 0;
    std::string Name, Category, Text;
    int64_t Account = 0;  // of who says so
  };
  void Describe(Engine::Fields& fields) { fields("reports", Reports); }
  std::vector<Report> Reports;
};

void KeepReport(Account& player, const ReportGamerIdBody& body, ReportGamerIdResponse& answer) {
  constexpr size_t LONGEST_WORD = 200;
  using Outcome = ReportGamerIdResponse::Outcome;
  if (IsChild(player)) throw Refused(CommandResults::INVALID);
  // The text is measured in UTF-16 units, the category in bytes. An emoji of four bytes in UTF-8
  // counts as two here.
  const auto length = static_cast<size_t>(Orvex::Utf16Length(body.AdditionalInfo));
  if (body.Category.empty() || body.Category.size() > LONGEST_WORD || length < body.SHORTEST_INFO ||
      length > body.LONGEST_INFO)
    return;  // BadFormat
  // The test below looks at this first, so no name is looked up for an id that nobody has.
  const bool isKnown =
      IsCompanion(body.OffenderAccountId) || player.World.FindAccount(body.OffenderAccountId);
  // He may be called otherwise by now.
  if (!isKnown ||
      GamerInfoOf(Account(player.World, body.OffenderAccountId)).GamerId != body.OffenderGamerId) {
    answer.Result = Outcome::OutOfDate;
    return;
  }
  // One list serves the whole world, so all who report share its limit. At 1000 the oldest goes
  // before the new one comes, and the list doesn't grow past that.
  auto& reports = player.World.States.Get<NameReports>("all").Reports;
  if (reports.size() >= NameReports::MOST) reports.erase(reports.begin());
  reports.push_back(
      {body.OffenderAccountId, body.OffenderGamerId, body.Category, body.AdditionalInfo, player.Id});
  answer.Result = Outcome::Success;
}

}  // namespace

const Area NAMES([](ServiceTable& services) {
  services.Add<GetGamerId>(&TellOwnName);
  services.Add<GetGamerIds>(&TellNames);
  services.Add<ChangeGamerId>(&ChangeName);
  services.Add<GetGamerIdChangeState>(&TellChange);
  services.Add<ChangeGamerIdIconId>(&ChangePicture);
  services.Add<ReportGamerId>(&KeepReport);
});

}  // namespace Backend
