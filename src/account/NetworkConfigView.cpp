#include "account/NetworkConfigView.h"

#include "engine/stage/Button.h"
#include "engine/stage/TextField.h"
#include "engine/stage/ViewFiller.h"

namespace account {

void NetworkConfigView::Visit(Fields& f) {
    f("btLocal", _btLocal)("btDev", _btDev)("btProd", _btProd)("btCustom", _btCustom);
    f("customServerUrl", _customServerUrl);
}

void NetworkConfigView::Created() {
    const std::pair<Button*, Signal<>*> clicks[] = {{_btLocal.Get(), &localClick},
                                                    {_btDev.Get(), &devClick},
                                                    {_btProd.Get(), &prodClick},
                                                    {_btCustom.Get(), &customClick}};
    for (const auto& [button, click] : clicks) {
        button->clicked.Subscribe(life, [this, raised = click] {
            raised->Raise();
            Hide(true);
        });
    }
}

const std::string& NetworkConfigView::GetCustomUrlText() const { return _customServerUrl->Text(); }

}  // namespace account

template<>
Type Describe<account::NetworkConfigView>() {
    return Class<account::NetworkConfigView>("Account.NetworkConfigView");
}
