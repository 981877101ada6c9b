#include "services/SystemQuestions.h"

#include "engine/core/Needs.h"
#include "engine/stage/Object.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "shell/LoaderCanvas.h"
#include "shell/UIWindowContainer.h"

namespace services {

Promise<bool> SystemQuestions::Ask(std::string view, QuestionTexts texts) {
    const Ref<QuestionView> question =
        _canvas.CreateChildView(view, _views, _windows).Require<QuestionView>();
    Deferred<bool> answer;
    question->SetData(texts);
    question->answered.Subscribe(question->life, [&answer](bool isYes) { answer.Complete(isYes); });
    question->Show();
    const bool isYes = co_await answer.Get();
    co_await question->Hide();
    Destroy(question->Owner());
    co_return isYes;
}

}  // namespace services

template<>
Type Describe<services::SystemQuestions>() {
    using namespace services;
    return Class<SystemQuestions>("Services.SystemQuestions")
        .Needs<Lifetime, shell::LoaderCanvas, shell::UIWindowContainer, Views>();
}
