return object "Template6025" {}
