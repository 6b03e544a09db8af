// The client's end of the player's choices in a battle. Who makes one raises the command's id with the keys of
// BattleInputCommandParameters. The server's acceptance comes back as an event; a refusal runs MessageParameters::WHEN_FAILED,
// and that of an action is an event, too:
//
//   parameters->addParam(BattleInputCommandParameters::ACTION, ActionChoiceCommandParameters::ACTION_ABILITY);
//   EventDelegate::OnExecuteCommand(CommandIds::ACTION_CHOICE, parameters);   // → ActionChoose, ActionChoiceRefusedEvent
//
// A choice that comes out of order is refused, and the client asks the server where it stands.
#pragma once
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/message_queue.h"

namespace Zal {

// The server hasn't answered the last one yet. Until then the player can't make another.
bool IsChoiceUnderWay();

// What the three choices have in common.
template <class Request>
class ChoiceCommand : public NetworkMessageCommand<Request> {
 protected:
  using NetworkMessageCommand<Request>::NetworkMessageCommand;

  // The account for which the player chose: his own, unless the arguments name another.
  int64_t ActingAccount() const;
  void Fill(Request& request) override;
  // The account's choices are numbered as they are sent: one that is refused leaves its number to the next.
  std::function<uint32_t()> NextNumber() const;
  void CommandCallBack(const Ptr<typename Request::ResponseType>& response) final;

 private:
  virtual void OnAccepted() = 0;
  virtual void OnRefused() {}
};

class ActionChoice_Dispatcher : public ChoiceCommand<ActionChoice_Request> {
 public:
  explicit ActionChoice_Dispatcher(const CommandServices& services)
      : ChoiceCommand(services, CommandIds::ACTION_CHOICE) {}

 protected:
  void Fill(ActionChoice_Request& request) override;
  std::function<void()> WhenItsTurnComes(const Ptr<ActionChoice_Request>& request) override {
    return [request, next = NextNumber()] { request->Choice->Sequence_Id = next(); };
  }
  void OnGivenUp() override;

 private:
  void OnAccepted() override;
  void OnRefused() override;
};

class EndActionChoice_Dispatcher : public ChoiceCommand<EndActionChoice_Request> {
 public:
  explicit EndActionChoice_Dispatcher(const CommandServices& services)
      : ChoiceCommand(services, CommandIds::END_ACTION_CHOICE) {}

 protected:
  void Fill(EndActionChoice_Request& request) override;
  std::function<void()> WhenItsTurnComes(const Ptr<EndActionChoice_Request>& request) override {
    return [request, next = NextNumber()] { request->Sequence_Id = next(); };
  }

 private:
  void OnAccepted() override;
};

class ReplacementChoice_Dispatcher : public ChoiceCommand<ReplacementChoice_Request> {
 public:
  explicit ReplacementChoice_Dispatcher(const CommandServices& services)
      : ChoiceCommand(services, CommandIds::REPLACEMENT_CHOICE) {}

 protected:
  void Fill(ReplacementChoice_Request& request) override;
  std::function<void()> WhenItsTurnComes(const Ptr<ReplacementChoice_Request>& request) override {
    return [request, next = NextNumber()] { request->Sequence_Id = next(); };
  }

 private:
  void OnAccepted() override;
};

class UnitSpecialAbility_Dispatcher : public NetworkCommand<UnitSpecialAbility_Request> {
 public:
  explicit UnitSpecialAbility_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UNIT_SPECIAL_ABILITY) {}

 protected:
  void Fill(UnitSpecialAbility_Request& request) override;
};

}  // namespace Zal
