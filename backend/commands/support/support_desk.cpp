// A clerk answers players who need help. Only he deletes accounts, and only after he has asked twice.
#include "backend/accounts/deletion.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "base/values/units_of_time.h"
#include "commands/support/support_messages.h"

namespace Backend {

using namespace Zal;

namespace {

enum class Step : int32_t { None, AsksWhetherToDelete, AsksForTheWord };

// What the clerk knows of a player.
struct SupportCase {
  static constexpr const char* KIND = "support";
  static constexpr size_t MOST_MESSAGES = 50;
  void Describe(Engine::Fields& fields) {
    fields("messages", Messages);
    fields("facts", Facts);
    fields("step", Step);
    fields("read", ReadUntil);
  }
  void Add(const SupportMessage& message) {
    if (Messages.size() == MOST_MESSAGES) Messages.erase(Messages.begin());
    Messages.push_back(message);
  }

  std::vector<SupportMessage> Messages;  // some of them are only there at their time
  std::map<std::string, std::string> Facts;
  int32_t Step = 0;
  int64_t ReadUntil = 0;
};

// How long a clerk takes who has to think first.
constexpr int64_t THINKING = Orvex::MS_PER_MINUTE;

void Tell(const SupportCase& support, int64_t now, SupportConversation_Response& answer) {
  for (const SupportMessage& message : support.Messages) {
    if (message.Time > now) continue;
    answer.Messages.push_back(message);
    if (!message.IsFromPlayer && message.Time > support.ReadUntil) answer.UnreadCount++;
  }
  if (Step(support.Step) == Step::AsksWhetherToDelete)
    answer.Answers = {SupportAnswers::KEEP_ACCOUNT, SupportAnswers::DELETE_ACCOUNT};
}

void TellConversation(Session& session, const GetSupportConversation_Request& request,
                      SupportConversation_Response& answer) {
  SupportCase& support = session.Player->Get<SupportCase>();
  const int64_t now = session.World->Clock.Time();
  // What he was asked for before doesn't count any more, and so he reads that it doesn't.
  if (request.IsOpened && Step(std::exchange(support.Step, 0)) != Step::None)
    support.Add({false, now, "IDS_SUPPORT_KEPT"});
  if (request.IsOpened || request.IsRead) support.ReadUntil = now;
  Tell(support, now, answer);
}

// What he says next, and in which step he is then. None when the account is to go.
std::optional<std::pair<Step, const char*>> Reply(Step step, const WriteToSupport_Request& request) {
  if (request.Topic == WriteToSupport_Request::DELETE_ACCOUNT)
    return {{Step::AsksWhetherToDelete, "IDS_SUPPORT_DELETE_ASK"}};
  if (request.Answer == SupportAnswers::KEEP_ACCOUNT) return {{Step::None, "IDS_SUPPORT_KEPT"}};
  if (step == Step::AsksWhetherToDelete && request.Answer == SupportAnswers::DELETE_ACCOUNT)
    return {{Step::AsksForTheWord, "IDS_SUPPORT_DELETE_WORD"}};
  if (step == Step::AsksForTheWord) {
    if (SupportAnswers::IsConfirmation(request.Text)) return std::nullopt;
    return {{Step::AsksForTheWord, "IDS_SUPPORT_DELETE_WORD"}};
  }
  return {{Step::None, "IDS_SUPPORT_RECEIVED"}};
}

void Answer(Session& session, const WriteToSupport_Request& request, SupportConversation_Response& answer) {
  if (request.Text.empty() || request.Text.size() > WriteToSupport_Request::LONGEST_TEXT)
    throw Refused(CommandResults::INPUT_INVALID);
  SupportCase& support = session.Player->Get<SupportCase>();
  const auto reply = Reply(Step(support.Step), request);
  if (!reply) {
    answer.IsAccountDeleted = true;
    return DeleteAccount(session);
  }
  const int64_t now = session.World->Clock.Time();
  support.Facts = request.Facts;
  support.Add({true, now, request.Text});
  support.Add({false, now, reply->second});
  if (reply->first == Step::None && request.Answer.empty())
    support.Add({false, now + THINKING, "IDS_SUPPORT_ANSWER"});
  support.Step = int32_t(reply->first);
  support.ReadUntil = now;
  Tell(support, now, answer);
}

}  // namespace

const Area SUPPORT([](CommandTable& commands) {
  commands.Add<GetSupportConversation_Request>(&TellConversation);
  commands.Add<WriteToSupport_Request>(&Answer);
});

}  // namespace Backend
