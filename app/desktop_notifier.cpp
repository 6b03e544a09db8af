#include "app/desktop_notifier.h"

#include <fcntl.h>
#include <mutex>
#include <optional>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

#include "core/util/localize.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr const char *PROGRAM = "notify-send", *GAME = "Fenrix", *OPEN = "default";

// Notifiers understand a few tags, which names of players may contain.
std::string WithoutTags(const std::string& text) {
  std::string plain;
  for (const char letter : text) {
    if (letter == '<') {
      plain += "&lt;";
    } else if (letter == '&') {
      plain += "&amp;";
    } else {
      plain += letter;
    }
  }
  return plain;
}

// What the program says until it ends; none when it can't show anything.
std::optional<std::string> Run(std::vector<std::string> words) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0) return std::nullopt;
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
  pid_t process = 0;
  const bool hasStarted = posix_spawnp(&process, PROGRAM, &actions, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&actions);
  close(ends[1]);
  std::string said;
  char letter = 0;
  while (hasStarted && read(ends[0], &letter, 1) == 1) said += letter;
  close(ends[0]);
  int status = 0;
  const bool hasShown =
      hasStarted && waitpid(process, &status, 0) == process && WIFEXITED(status) && WEXITSTATUS(status) == 0;
  return hasShown ? std::optional(said) : std::nullopt;
}

}  // namespace

struct DesktopNotifier::Answers {
  std::mutex Lock;
  std::vector<Engine::Notification> Opened, NotShown;
};

DesktopNotifier::DesktopNotifier(Engine::World& world, std::function<void()> showWindow)
    : _world(world), _showWindow(std::move(showWindow)), _answers(std::make_shared<Answers>()) {
  world.Get<Engine::Device>().Notifications.Received.Add(
      [this](const Engine::Notification& notification) { Tell(notification); });
}

void DesktopNotifier::Tell(const Engine::Notification& notification) {
  const Engine::NotificationContent& content = notification.Content;
  std::thread([answers = _answers, notification,
               words = std::vector<std::string>{
                   PROGRAM, std::string("--app-name=") + GAME,
                   std::string("--action=") + OPEN + "=" + Localize("IDS_SYSTEM_OPEN"), "--",
                   content.Title.empty() ? GAME : content.Title, WithoutTags(content.Text)}] {
    const std::optional<std::string> said = Run(words);
    const std::lock_guard lock(answers->Lock);
    if (!said) answers->NotShown.push_back(notification);
    if (said && said->starts_with(OPEN)) answers->Opened.push_back(notification);
  }).detach();
}

void DesktopNotifier::Step() {
  std::vector<Engine::Notification> opened, notShown;
  {
    const std::lock_guard lock(_answers->Lock);
    opened.swap(_answers->Opened);
    notShown.swap(_answers->NotShown);
  }
  for (const Engine::Notification& notification : notShown) TellOnSheet(notification);
  if (opened.empty()) return;
  _showWindow();
  _world.Get<Engine::Device>().Notifications.Open(opened.back());
}

namespace {

Engine::Task<> AskOnSheet(Engine::Device& device, Engine::Notification notification) {
  Engine::SystemQuestion question{notification.Content.Title.empty() ? GAME : notification.Content.Title,
                                  notification.Content.Text,
                                  {Localize("IDS_SYSTEM_OPEN"), Localize("IDS_SYSTEM_LATER")}};
  const size_t answer = co_await device.Questions.Ask(std::move(question));
  if (answer == 0) device.Notifications.Open(notification);
}

}  // namespace

// One is enough: the game itself tells the rest.
void DesktopNotifier::TellOnSheet(const Engine::Notification& notification) {
  Engine::LogInfo("Notifications", "The desktop shows none: " + notification.Content.Text);
  Engine::Device& device = _world.Get<Engine::Device>();
  if (!device.Questions.Current()) AskOnSheet(device, notification).Forget();
}

}  // namespace Zal
