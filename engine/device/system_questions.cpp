#include "engine/device/system_questions.h"

#include <utility>

namespace Engine {

Task<size_t> SystemQuestions::Ask(SystemQuestion question) {
  if (question.Answers.empty()) throw ArgumentError("A question needs an answer.");
  if (UsualAnswer) return Task<size_t>::Done(UsualAnswer(question));
  _waiting.push_back({std::move(question), {}});
  Task<size_t> task = _waiting.back().Answered.GetTask();
  if (_waiting.size() == 1) Changed.Raise();
  return task;
}

void SystemQuestions::Answer(size_t answer) {
  if (_waiting.empty() || answer >= _waiting.front().Question.Answers.size())
    throw ArgumentError("Nobody asked for this answer.");
  const TaskSource<size_t> answered = _waiting.front().Answered;
  _waiting.pop_front();
  answered.SetResult(answer);
  Changed.Raise();
}

}  // namespace Engine
