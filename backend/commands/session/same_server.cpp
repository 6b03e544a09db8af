// Players who want to come to one server: all of them are asked. There is one server, so that nobody has to move.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/bounds.h"
#include "backend/framework/outbox.h"
#include "base/support/guid.h"
#include "engine/core/contains.h"
#include "net/auth/go_to_same_server_messages.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr int64_t TIME_TO_ANSWER = 30'000;  // milliseconds
constexpr size_t MOST_ASKED = 20, LONGEST_STATE = 200;
constexpr int64_t MOST_MEETINGS = 5;  // that one player makes at the same time

struct Meeting {
  int64_t RequestMaker = 0;
  std::vector<int64_t> Asked;
  std::vector<GtssAnswer> Answers;
};
struct Meetings {
  std::map<std::string, Meeting> ById;
};

bool HasAnswered(const std::vector<GtssAnswer>& answers, int64_t account) {
  return Engine::Contains(answers, account, &GtssAnswer::AccountId);
}

void TellAnswers(World& world, const std::string& id) {
  auto& meetings = world.Live<Meetings>().ById;
  const auto place = meetings.find(id);
  if (place == meetings.end()) return;
  const Meeting meeting = place->second;
  meetings.erase(place);
  GtssResponseForward answers;
  answers.RequestMaker = meeting.RequestMaker;
  answers.Uuid = id;
  answers.Answers = meeting.Answers;
  for (const int64_t account : meeting.Asked) {
    if (!HasAnswered(answers.Answers, account)) answers.Answers.push_back({"", account, GtssResponseOut::NO});
  }
  std::vector<int64_t> all = meeting.Asked;
  all.push_back(meeting.RequestMaker);
  // Each of them waits no longer than the question counts.
  for (const int64_t account : all) {
    if (const auto player = world.FindAccount(account)) Mention(*player, answers);
  }
}

void Ask(Session& session, const GtssRequestOut& request, GtssRequestIn& answer) {
  World& world = *session.World;
  if (request.State.size() > LONGEST_STATE) throw BadRequest("There is no such state.");
  const std::vector<int64_t> asked = EachOnce(request.AccountIds, MOST_ASKED);
  const auto isHis = [&session](const auto& known) {
    return known.second.RequestMaker == session.Player->Id;
  };
  if (std::ranges::count_if(world.Live<Meetings>().ById, isHis) >= MOST_MEETINGS)
    throw BadRequest("He asks for too many at once.");
  answer.Uuid = Orvex::Guid::NewGuid().ToText();
  answer.TimeOut = TIME_TO_ANSWER;
  world.Live<Meetings>().ById[answer.Uuid] = {session.Player->Id, asked, {}};
  GtssRequestForward question;
  question.RequestMaker = session.Player->Id;
  question.DestinationIds = asked;
  question.State = request.State;
  question.Uuid = answer.Uuid;
  question.TimeOut = TIME_TO_ANSWER;
  for (const int64_t account : asked) {
    if (const auto player = world.FindAccount(account)) Mention(*player, question);
  }
  world.Clock.After(Orvex::TimeSpan::FromMilliseconds(TIME_TO_ANSWER),
                    [&world, id = answer.Uuid] { TellAnswers(world, id); });
}

void Answer(Session& session, const GtssResponseOut& request, GtssResponseIn&) {
  auto& meetings = session.World->Live<Meetings>().ById;
  const auto meeting = meetings.find(request.Uuid);
  const int64_t own = session.Player->Id;
  if (meeting == meetings.end() || !Engine::Contains(meeting->second.Asked, own)) return;
  // An answer comes twice when the connection broke after the first time.
  if (HasAnswered(meeting->second.Answers, own)) return;
  meeting->second.Answers.push_back({request.State, own, request.Answer});
  if (meeting->second.Answers.size() == meeting->second.Asked.size())
    TellAnswers(*session.World, request.Uuid);
}

}  // namespace

const Area SAME_SERVER([](CommandTable& commands) {
  commands.Add<GtssRequestOut>(&Ask);
  commands.Add<GtssResponseOut>(&Answer);
  commands.Add<GtssCancel>([](Session& session, const GtssCancel& request, GtssCancelResponse& answer) {
    auto& meetings = session.World->Live<Meetings>().ById;
    const auto meeting = meetings.find(request.Uuid);
    answer.Result = meeting != meetings.end() && meeting->second.RequestMaker == session.Player->Id;
    if (answer.Result) meetings.erase(meeting);
  });
});

}  // namespace Backend
