#include "shell/TitleView.h"

#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace shell {

void TitleView::Visit(Fields& f) { f("lbTitle", _lbTitle); }

void TitleView::SetTerm(std::string_view term) { _lbTitle->SetTerm(term); }
void TitleView::SetText(std::string_view text) { _lbTitle->SetText(text); }

}  // namespace shell

template<>
Type Describe<shell::TitleView>() {
    return Class<shell::TitleView>("Shell.TitleView");
}
