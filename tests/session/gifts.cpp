#include "tests/session/gifts.h"

#include "backend/framework/login.h"
#include "engine/fields/fields.h"

namespace Backend {

namespace {

template <class Request>
struct Declaration : OrvexNet::SfcCommand<Request> {
  using OrvexNet::SfcCommand<Request>::SfcCommand;
};
using Kinds = std::make_integer_sequence<int, KINDS>;

template <int... Kind>
struct Declarations : Declaration<GiftRequest<Kind>>..., Declaration<CountRequest<Kind>>... {
  explicit Declarations(std::integer_sequence<int, Kind...>)
      : Declaration<GiftRequest<Kind>>("test.gift" + std::to_string(Kind),
                                       {.Critical = OrvexNet::CriticalLevel(1 - Kind % 2)})...,
        Declaration<CountRequest<Kind>>("test.count" + std::to_string(Kind))... {}
};
const Declarations DECLARATIONS{Kinds()};

struct Gifts {
  static constexpr const char* KIND = "gifts";
  void Describe(Engine::Fields& fields) { fields("count", Count); }
  int64_t Count = 0;
};

template <int... Kind>
void Add(CommandTable& commands, const std::function<void(int64_t)>& applying,
         std::integer_sequence<int, Kind...>) {
  const auto give = [applying](Session& session, const auto&, CountedResponse& answer) {
    answer.Number = ++session.Player->Get<Gifts>().Count;
    if (applying) applying(answer.Number);
  };
  const auto count = [](Session& session, const auto&, CountedResponse& answer) {
    answer.Number = session.Player->Get<Gifts>().Count;
  };
  (commands.Add<GiftRequest<Kind>>(give), ...);
  (commands.Add<CountRequest<Kind>>(count), ...);
}

}  // namespace

void CountedResponse::Describe(Engine::Fields& fields) {
  fields("n", Number);
  SfcResponse::Describe(fields);
}

Settings SettingsWithGifts(const Engine::Folder& folder, std::function<void(int64_t number)> applying) {
  Settings settings{folder};
  settings.RequestHashWord = "fable";
  settings.RequestSigningWord = "quill";
  settings.AddCommands = [applying = std::move(applying)](CommandTable& commands) {
    Add(commands, applying, Kinds());
  };
  return settings;
}

int64_t NumberIn(const Answer& answer) {
  const bool isGood = answer.IsSuccessful() && answer.Result() && answer.Result()->Ok;
  return isGood ? answer.Result().As<CountedResponse>()->Number : 0;
}

int64_t Give(TestClient& client, int64_t keyTime) {
  const auto gift = Engine::New<GiftRequest<0>>();
  gift->KeyTimeStamp = keyTime;
  const Answer answer = client.Get<OrvexNet::IGameServer>()->SendAsync(gift);
  client.RunUntil([&answer] { return answer.IsDone(); });
  return NumberIn(answer);
}

int64_t CountGifts(TestClient& client) {
  const auto answer = client.Send(Engine::New<CountRequest<0>>());
  return answer ? answer->Number : -1;
}

size_t CountAccounts(const Engine::Folder& folder) {
  size_t count = 0;
  States states(folder);
  states.Change([&] { count = states.Owners<Login>().size(); });
  return count;
}

}  // namespace Backend
