#include "app/system_dialogs.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "app/browser.h"
#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/platform_achievements.h"
#include "engine/device/shared_file.h"
#include "engine/files/directories.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "ui/popups/generic/popup_web_link.h"

namespace Zal {

namespace {

using Engine::PermissionStatus;
using Names = std::vector<std::string>;

// What one decision of the player covers, by the page of the settings where he can change it.
struct Use {
  std::string Page, Text;
  Names Permissions;
};
const std::vector<Use>& Uses() {
  static const std::vector<Use> uses = {
      {"location",
       "IDS_SYSTEM_USE_LOCATION",
       {"android.permission.ACCESS_FINE_LOCATION", "android.permission.ACCESS_COARSE_LOCATION"}},
      {"notifications", "IDS_SYSTEM_USE_NOTIFICATIONS", {Engine::Permissions::NOTIFICATIONS}},
      {"camera", "IDS_SYSTEM_USE_CAMERA", {"android.permission.CAMERA"}},
      {"pictures", "IDS_SYSTEM_USE_PICTURES", {"android.permission.WRITE_EXTERNAL_STORAGE"}},
      {"microphone", "IDS_SYSTEM_USE_MICROPHONE", {"android.permission.RECORD_AUDIO"}},
  };
  return uses;
}

std::string KeyOf(const std::string& permission) { return "system_" + permission; }

void Remember(Engine::World& world, const Names& names) {
  const Engine::Permissions& permissions = world.Get<Engine::Device>().Permissions;
  for (const std::string& name : names)
    world.Get<Engine::Preferences>().SetInteger(KeyOf(name), int32_t(permissions.Status(name)));
}

void Recall(Engine::World& world) {
  for (const Use& use : Uses()) {
    for (const std::string& name : use.Permissions) {
      const int32_t status = world.Get<Engine::Preferences>().GetInteger(KeyOf(name));
      const bool isAnswer =
          status == int32_t(PermissionStatus::Allowed) || status == int32_t(PermissionStatus::Denied);
      world.Get<Engine::Device>().Permissions.Set(
          name, isAnswer ? PermissionStatus(status) : PermissionStatus::NotRequested);
    }
  }
}

// All that is wanted at once is one question.
Engine::Task<> AskForPending(Engine::World& world) {
  Engine::Device& device = world.Get<Engine::Device>();
  const Names pending = device.Permissions.Pending();
  std::string text;
  for (const Use& use : Uses()) {
    const bool isWanted = std::ranges::find_first_of(use.Permissions, pending) != use.Permissions.end();
    if (isWanted) text += (text.empty() ? "" : "\n") + Localize(use.Text);
  }
  Engine::SystemQuestion question{Localize("IDS_SYSTEM_PERMISSION"),
                                  text.empty() ? pending.front() : text,
                                  {Localize("IDS_SYSTEM_ALLOW"), Localize("IDS_SYSTEM_FORBID")}};
  const size_t answer = co_await device.Questions.Ask(std::move(question));
  device.Permissions.Answer(answer == 0 ? PermissionStatus::Allowed : PermissionStatus::Denied);
  Remember(world, pending);
}

Engine::Task<> ChangeSettings(Engine::World& world, std::string page) {
  const auto use = std::ranges::find(Uses(), page, &Use::Page);
  if (use == Uses().end()) {
    Engine::LogWarning("System", "There is no page of settings for " + page + ".");
    co_return;
  }
  Engine::Device& device = world.Get<Engine::Device>();
  Engine::SystemQuestion question{
      Localize("IDS_SYSTEM_SETTINGS"),
      Localize(use->Text),
      {Localize("IDS_SYSTEM_ALLOW"), Localize("IDS_SYSTEM_FORBID"), Localize("IDS_CANCEL")}};
  const size_t answer = co_await device.Questions.Ask(std::move(question));
  if (answer > 1) co_return;  // he has only looked
  for (const std::string& name : use->Permissions)
    device.Permissions.Set(name, answer == 0 ? PermissionStatus::Allowed : PermissionStatus::Denied);
  Remember(world, use->Permissions);
}

// One question after the other for all that he has allowed, so that he can take it back.
void ChangeAllowed(Engine::World& world) {
  Engine::Device& device = world.Get<Engine::Device>();
  bool isAnythingAllowed = false;
  for (const Use& use : Uses()) {
    const auto isAllowed = [&device](const std::string& name) { return device.Permissions.IsAllowed(name); };
    if (std::ranges::none_of(use.Permissions, isAllowed)) continue;
    isAnythingAllowed = true;
    ChangeSettings(world, use.Page).Forget();
  }
  if (isAnythingAllowed) return;
  device.Questions
      .Ask({Localize("IDS_SYSTEM_SETTINGS"), Localize("IDS_SYSTEM_USES_NOTHING"), {Localize("IDS_OK")}})
      .Forget();
}

Engine::Task<> Rate(Engine::World& world) {
  Engine::SystemQuestion question{
      Localize("IDS_SYSTEM_RATING"),
      Localize("IDS_SYSTEM_RATING_TEXT"),
      {"5 / 5", "4 / 5", "3 / 5", "2 / 5", "1 / 5", Localize("IDS_SYSTEM_LATER")}};
  const std::vector<std::string> answers = question.Answers;
  const size_t answer = co_await world.Get<Engine::Device>().Questions.Ask(std::move(question));
  Engine::LogInfo("System", "The player's rating: " + answers[answer]);
}

void Share(Engine::World& world, const std::string& what) {
  Engine::Device& device = world.Get<Engine::Device>();
  const Engine::SharedFile& file = world.Get<Engine::SharedFile>();
  const bool isFile = !what.empty() && file.Path == what;
  device.Clipboard = isFile ? file.Subject + "\n" + file.Body + "\n" + what : what;
  device.Questions.Ask({Localize("IDS_SYSTEM_COPIED"), device.Clipboard, {Localize("IDS_OK")}}).Forget();
}

// The reached ones, as many as the sheet has room for, and the best scores.
void ShowAchievements(Engine::World& world) {
  constexpr size_t SHOWN = 12;
  const auto& platform = world.Get<Engine::PlatformAchievements>();
  std::vector<std::string> lines;
  size_t reached = 0, known = 0;
  for (const auto& [_, achievement] : platform.All()) {
    known += !achievement.Title.empty();
    if (!achievement.IsUnlocked || achievement.Title.empty()) continue;
    if (reached++ < SHOWN) lines.push_back(achievement.Title);
  }
  if (reached > SHOWN) lines.emplace_back("…");
  for (const auto& [_, score] : platform.Scores())
    lines.push_back(score.Title + ": " + std::to_string(score.Best));
  lines.insert(lines.begin(), Localize("IDS_SYSTEM_ACHIEVEMENTS_COUNT", {reached, known}));
  Engine::SystemQuestion question{
      Localize("IDS_SYSTEM_ACHIEVEMENTS"), Orvex::Join(lines, "\n"), {Localize("IDS_OK")}};
  world.Get<Engine::Device>().Questions.Ask(std::move(question)).Forget();
}

// Addresses may come from the server: of all folders, only those in which the game keeps its own files are opened.
std::string OwnFolderOf(Engine::World& world, const std::string& address) {
  constexpr std::string_view SCHEME = "file://";
  if (!address.starts_with(SCHEME)) return "";
  const std::string own =
      std::filesystem::weakly_canonical(world.Get<Engine::Directories>().Persistent.Path());
  const std::string path = std::filesystem::weakly_canonical(address.substr(SCHEME.size()));
  return path == own || path.starts_with(own + "/") ? path : "";
}

}  // namespace

void AskForPermissions(Engine::World& world) {
  Recall(world);
  Engine::Permissions& permissions = world.Get<Engine::Device>().Permissions;
  permissions.UsualAnswer.reset();
  permissions.Requested.Add([&world] { AskForPending(world).Forget(); });
}

void CarryOutRequests(Engine::World& world) {
  world.Get<Engine::PlatformAchievements>().ShowScreen = [&world] { ShowAchievements(world); };
  world.Get<Engine::Device>().Requests.CarryOut = [&world](const Engine::SystemRequest& request) {
    switch (request.Kind) {
      case Engine::SystemRequestKind::OpenAddress:
        if (const std::string folder = OwnFolderOf(world, request.Target); !folder.empty())
          return OpenFolder(folder);
        if (!PopupWebLink::ShowOwnPage(request.Target)) OpenInBrowser(request.Target);
        return;
      case Engine::SystemRequestKind::OpenSettings:
        if (request.Target.empty()) return ChangeAllowed(world);
        return ChangeSettings(world, request.Target).Forget();
      case Engine::SystemRequestKind::AskForRating:
        return Rate(world).Forget();
      case Engine::SystemRequestKind::Share:
        return Share(world, request.Target);
      case Engine::SystemRequestKind::Vibrate:
        return;  // desktops can't
    }
  };
}

}  // namespace Zal
