// Founding an alliance, and what its leaders change of it.
#include "backend/alliances/alliance.h"
#include "backend/framework/area.h"
#include "backend/framework/login.h"
#include "backend/framework/refused.h"
#include "backend/framework/service_table.h"
#include "backend/player/social_resources.h"
#include "commands/social/social_resource_messages.h"
#include "net/services/alliance_founding.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// Founds alliances, lets those with the permission change or end them, and takes reports about
// them. A malformed emblem throws, a child or a missing resource is refused as a whole command,
// and the other refusals go into the answer's Failure, which is left alone on success. Edit,
// ChangeType and Disband get their alliance from FindOwn, which checks membership and permission
// together. Create and Edit finish their checks before they spend or change what belongs to the
// player or the alliance.
constexpr size_t COUNTRY_LENGTH = 3;

void CheckIcon(int64_t icon) {
  // That is 281,474,976,710,655; zero is allowed as well.
  constexpr int64_t HIGHEST = (int64_t(1) << 48) - 1;  // six bytes
  if (icon < 0 || icon > HIGHEST) throw Engine::FormatError("There is no such emblem.");
}

// Who asks for it again hasn't heard that he has founded it.
bool HasJustFounded(const Account& player, const std::string& name) {
  // The latest name is compared, since a new one may still await its decision. The hour is
  // exclusive: after 59 minutes the same request gets the same id again, after exactly 60 the
  // player is told that he is in an alliance.
  const Alliance* const own = AllianceOf(player);
  return own && own->Leader() == player.Id && Orvex::EqualsIgnoringCase(own->Name.Latest(), name) &&
         player.World.Clock.Time() - own->CreatedAt < Orvex::MS_PER_HOUR;
}

// Children write nothing that others read, and the texts are what an alliance begins with.
void Create(Account& player, const CreateGuildBody& body, CreateGuildResponse& answer) {
  using enum CreateGuildResponse::FailureReason;
  CheckIcon(body.GuildIconId);
  if (IsChild(player)) throw Refused(CommandResults::INVALID);
  const std::string country = body.LocationCode.value_or("");
  // Has to be asked before the plain membership below, which would turn the repeated request into
  // a failure. It also keeps the repeat from using up a second right.
  if (HasJustFounded(player, body.GuildAlias)) {
    answer.GuildId = AllianceOf(player)->Id;
  } else if (AllianceOf(player)) {
    answer.Failure = PlayerAlreadyInAGuild;
  } else if (GuildTexts::FaultOfAlias(body.GuildAlias)) {
    answer.Failure = AliasContainsUnallowedCharacter;
  } else if (GuildTexts::FaultOfDescription(body.GuildDescription)) {
    answer.Failure = DescriptionContainsUnallowedCharacter;
  } else if (!country.empty() && country.size() != COUNTRY_LENGTH) {
    // An empty country is fine; otherwise only the length is checked.
    answer.Failure = CountryCodeIsNotAllowed;
  } else if (FindAllianceByName(player.World, body.GuildAlias)) {
    answer.Failure = GuildAliasAlreadyExist;
  } else {
    // The right to it was bought before, and is given back to nobody.
    if (!player.Get<SocialResources>().Use(Zal::SocialResource::FOUND_ALLIANCE))
      throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
    // Reached only once the right has been used. As that is the last condition, none of the
    // failures above costs the player anything.
    answer.GuildId = FoundAlliance(player, {body.GuildAlias, body.GuildDescription, body.GuildIconId, country,
                                            body.Type.value_or(GuildType::Open)})
                         .Id;
  }
}

// The player's own, where he may do that; none otherwise.
Alliance* FindOwn(const Account& player, int64_t id, GuildPermission permission) {
  Alliance* const alliance = AllianceOf(player);
  // The id has to match as well, so a request about an alliance that he has left doesn't touch the
  // one he is in now.
  const bool isAllowed = alliance && alliance->Id == id && alliance->RoleOf(player.Id).Has(permission);
  return isAllowed ? alliance : nullptr;
}

void Edit(Account& player, const EditGuildBody& body, EditGuildResponse& answer) {
  using enum EditGuildFailure;
  CheckIcon(body.GuildIconId);
  const int64_t now = player.World.Clock.Time();
  Alliance* const alliance = FindOwn(player, body.GuildId, GuildPermission::EditGuildSettings);
  if (!alliance) return void(answer.Failure = IsNotAuthorized);
  // Comes before the texts are compared, so that the decisions below rest on their present state.
  LookAtTexts(player.World, *alliance);
  const std::string country = body.LocationCode.value_or("");
  // Compared with the latest name, not the decided one, so sending a name again while it is
  // pending doesn't count as renaming.
  const bool isRenamed = body.GuildAlias != alliance->Name.Latest();
  // No name has been decided yet. Choosing another is then free, even with no renames left.
  const bool isFirstName = alliance->Name.Text.empty();
  const bool isRewritten = isRenamed || body.GuildDescription != alliance->Description.Latest();
  // A child with the permission may still change the emblem and the country, as long as both texts
  // stay the same.
  if (isRewritten && IsChild(player)) return void(answer.Failure = IsNotAuthorized);
  if (GuildTexts::FaultOfDescription(body.GuildDescription))
    return void(answer.Failure = DescriptionUnallowedCharacter);
  if (!country.empty() && country.size() != COUNTRY_LENGTH) return void(answer.Failure = InvalidCountryCode);
  if (isRenamed) {
    if (alliance->Name.State == ModeratedText::Status::Pending)
      return void(answer.Failure = LastAliasPending);
    if (GuildTexts::FaultOfAlias(body.GuildAlias)) return void(answer.Failure = AliasUnallowedCharacter);
    const Alliance* const other = FindAllianceByName(player.World, body.GuildAlias);
    // Finding the alliance itself is no conflict, as the name is already its own.
    if (other && other != alliance) return void(answer.Failure = AliasAlreadyExists);
    if (alliance->RenamesLeft < 1 && !isFirstName) return void(answer.Failure = NoUpdateRemaining);
    // With one rename left this gives zero, and the next one is answered with NoUpdateRemaining.
    // It is counted only after the last check that can fail.
    if (!isFirstName) --alliance->RenamesLeft;
    RequestName(player.World, *alliance, body.GuildAlias);
  }
  // Asked again on its own, because isRewritten is also true when only the name has changed.
  if (body.GuildDescription != alliance->Description.Latest())
    alliance->Description.Request(body.GuildDescription, now);
  // No check follows from here on, so a failed edit leaves the emblem and the country as they
  // were. A request without a country clears it.
  alliance->Icon = body.GuildIconId;
  alliance->Country = country;
}

void ChangeType(Account& player, const EditGuildSettingBody& body, EditGuildSettingResponse& answer) {
  Alliance* const alliance = FindOwn(player, body.GuildId, GuildPermission::EditGuildSettings);
  if (alliance) return void(alliance->Type = body.Type);
  // FindOwn doesn't say why it found nothing, so membership is looked up again to pick the reason.
  answer.Failure =
      AllianceOf(player) ? EditGuildSettingFailure::IsNotAuthorized : EditGuildSettingFailure::IsNotInGuild;
}

void TellChange(Account& player, const NoBody&, GetGuildChangeStateResponse& answer) {
  using State = GetGuildChangeStateResponse::State;
  Alliance* const alliance = AllianceOf(player);
  if (!alliance) return;
  LookAtTexts(player.World, *alliance, true);
  // Whatever is neither pending nor refused counts as validated.
  const auto stateOf = [](const ModeratedText& text) {
    if (text.State == ModeratedText::Status::Pending) return State::PendingValidation;
    return text.State == ModeratedText::Status::Refused ? State::Refused : State::Validated;
  };
  answer.Alias = stateOf(alliance->Name);
  answer.Description = stateOf(alliance->Description);
}

void Disband(Account& player, const DeleteGuildBody& body, DeleteGuildResponse& answer) {
  if (Alliance* const alliance = FindOwn(player, body.GuildId, GuildPermission::DeleteGuild))
    return EndAlliance(player, *alliance);
  answer.Failure =
      AllianceOf(player) ? DeleteGuildFailure::IsNotAuthorized : DeleteGuildFailure::IsNotInGuild;
}

// For the people who look at it.
struct ReportedAlliance {
  static constexpr const char* KIND = "reported_alliance";
  void Describe(Engine::Fields& fields) {
    fields("categories", Categories);
    fields("information", Information);
  }
  // Entries at the same place in both lists belong to one report, so they have to grow together.
  std::vector<std::string> Categories, Information;
};

void Report(Account& player, const ReportGuildBody& body, ReportGuildResponse& answer) {
  constexpr size_t MOST = 50, LONGEST = 500;
  if (IsChild(player)) throw Refused(CommandResults::INVALID);
  const Alliance* const alliance = FindAlliance(player.World, body.OffenderGuildId);
  // The report has to quote what others can see now. Without an alliance both comparisons are
  // false, so the return below also covers that case, and the alliance can be used after it.
  const bool isSameName = alliance && alliance->Name.Text == body.GuildAlias;
  const bool isSameText = alliance && alliance->Description.Text == body.GuildDescription;
  if (!isSameName && !isSameText) {
    answer.Failure = ReportGuildFailure::ErrorReporting;
    return;
  }
  // With one of the two texts outdated the report is still kept; the failure only tells the player
  // so.
  if (!isSameName || !isSameText) answer.Failure = ReportGuildFailure::PartiallyOutOfDate;
  auto& reported = player.World.States.Get<ReportedAlliance>(std::to_string(alliance->Id));
  // The 51st report about an alliance is dropped, and the answer doesn't show it.
  if (reported.Categories.size() >= MOST) return;
  // Each text is cut to 500 bytes, so with at most 50 entries the stored state stays bounded.
  reported.Categories.push_back(body.Category.substr(0, LONGEST));
  reported.Information.push_back(body.AdditionalInformation.value_or("").substr(0, LONGEST));
}

}  // namespace

const Area ALLIANCE_FOUNDING([](ServiceTable& services) {
  services.Add<CreateGuildRequest>(&Create);
  services.Add<EditGuildRequest>(&Edit);
  services.Add<EditGuildSettingRequest>(&ChangeType);
  services.Add<GetGuildChangeState>(&TellChange);
  services.Add<DeleteGuildRequest>(&Disband);
  services.Add<ReportGuildRequest>(&Report);
});

}  // namespace Backend
