// Lets each folder answer the questions that records ask of the game (RunningGame) and that only it can
// answer. Its setup.cpp says so:
//
//   Answer<&RunningGame::IsInSanctuary>([](const std::string& species) { return ...; });
//
// A question that nobody answers has RunningGame's own answer, as for a new player; the log says so once. Main
// thread only.
#pragma once
#include <functional>
#include <type_traits>
#include <utility>

#include "data/framework/running_game.h"

namespace Zal {

template <auto QUESTION>
struct GameAnswer;

template <class Result, class... Arguments, Result (RunningGame::*QUESTION)(Arguments...) const>
struct GameAnswer<QUESTION> {
  static inline std::function<Result(Arguments...)> Given;
};

template <auto QUESTION>
void Answer(decltype(GameAnswer<QUESTION>::Given) answer) {
  GameAnswer<QUESTION>::Given = std::move(answer);
}

// The function is the one that asks, which names the question.
void LogUnanswered(std::string_view function);

// What the folder that knows says, or what holds for a new player.
template <auto QUESTION, class... Arguments>
auto AskFolders(Arguments&&... arguments) {
  if (const auto& given = GameAnswer<QUESTION>::Given) return given(std::forward<Arguments>(arguments)...);
  [[maybe_unused]] static const bool IS_TOLD = (LogUnanswered(__PRETTY_FUNCTION__), true);
  return (RunningGame().*QUESTION)(std::forward<Arguments>(arguments)...);
}

}  // namespace Zal
