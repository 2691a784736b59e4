UIManager.Window("BlurBgUI", EUIPanel.eBlurBgUI, EUIAnchor.eWindows)

-- CameraBlur asks for both until they are there.
function BlurBgUI.getUITexture() return BlurBgUI.still end
function BlurBgUI.getMask() return BlurBgUI.mask end

function BlurBgUI:Init()
    BlurBgUI.still = self:Find("Still"):GetComponent("TextureWidget")
    BlurBgUI.mask = self:Find("Mask"):GetComponent("Sprite")
end

-- As large as the screen, so that the still covers what it shows.
function BlurBgUI:Show()
    local root = LogicApp.SP().UIRoot.object:GetComponent("UIRoot")
    for _, part in ipairs { BlurBgUI.still, BlurBgUI.mask } do
        part.width, part.height = math.ceil(root:ActiveWidth()), math.ceil(root:ActiveHeight())
    end
end
