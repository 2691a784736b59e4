-- For developers: texts with faces (FaceLabel) and with tags (UIRichText), and a field to try others. The workbench
-- opens it.
local win = include "ui/windows.part"
local ui = win.ui

-- A speech bubble, of which the script makes copies: a FaceLabel reads its text only once.
local function message(name, label, x, y, color)
    return object(name) {
        position = { x - 640, 360 - y },
        active = false,
        object "MsgBg" {
            position = { -13, 7 },
            Sprite {
                atlas = ui.atlas, picture = "row", kind = "Sliced", color = color, width = 100, height = 40, depth = 2,
                pivot = { 0, 1 },
            },
        },
        object(label) {
            Label {
                text = "", fontSize = 22, color = ui.color.text, width = 264, height = 22, depth = 3, fit = "GrowHeight",
                pivot = { 0, 1 }, alignment = "Left",
            },
            FaceLabel {},
        },
    }
end

return win.medium("Tags", "Faces and tags", {
    win.heading("Faces", 224, 148, 384, "Faces"),
    message("Other", "OtherMsgLabel", 245, 214, "FFFFFF"),
    message("Own", "MyMsgLabel", 330, 370, "A8E070"),
    win.heading("Tagged", 656, 148, 400, "Tags"),
    object "Text" {
        position = { 16, 146 },
        UIRichText {
            contentGo = ref "Text/Parts", labelTrans = ref "Text/Label", spriteTrans = ref "Text/Picture",
            MaxLineWidth = 400,
        },
        object "Parts" {},
        object "Label" {
            Label { text = "", fontSize = 22, color = ui.color.text, width = 400, height = 22, depth = 3, pivot = { 0, 1 } },
        },
        object "Picture" {
            Sprite { atlas = ui.atlas, picture = "gem", width = 32, height = 32, depth = 3, pivot = { 0, 1 } },
        },
    },
    win.text("Answer", 656, 530, 400, 32, "Tap a coloured word.", { size = 20, color = ui.color.soft }),
    ui.input("Input", win.place(224, 586, 600, 60, { hint = "[E8B45A]%14000005[-] or <sprite=gem,32,32>" })),
    win.gold("Show", 856, 582, 200, "Show"),
})
